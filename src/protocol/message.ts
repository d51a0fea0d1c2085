import {
  create,
  type DescMessage,
  fromBinary,
  type MessageInitShape,
  type MessageShape,
  toBinary,
} from '@bufbuild/protobuf';
import { FeatureSet_FieldPresence } from '@bufbuild/protobuf/wkt';

/** A message with every required field in place: those that were not given hold their default. */
function complete<M extends DescMessage>(schema: M, message: MessageShape<M>): MessageShape<M> {
  const values = message as Record<string, unknown>;
  for (const field of schema.fields) {
    const value = values[field.localName];
    if (field.message && Array.isArray(value)) for (const entry of value) complete(field.message, entry);
    if (field.fieldKind === 'message') {
      if (value) complete(field.message, value as MessageShape<DescMessage>);
      else if (field.presence === FeatureSet_FieldPresence.LEGACY_REQUIRED) {
        values[field.localName] = complete(field.message, create(field.message));
      }
    } else if (field.presence === FeatureSet_FieldPresence.LEGACY_REQUIRED) {
      // the default stands on the prototype; an own value goes onto the wire
      values[field.localName] = value;
    }
  }
  return message;
}

export function encodeMessage<M extends DescMessage>(schema: M, values?: MessageInitShape<M>): Uint8Array {
  return toBinary(schema, complete(schema, create(schema, values)));
}

/** Throws on a body that is not this message. */
export function decodeMessage<M extends DescMessage>(schema: M, body: Uint8Array): MessageShape<M> {
  return fromBinary(schema, body);
}
