"""Encrypts the bodies of messages, and compresses large ones."""
import gzip

PACKED_ABOVE = 1024  # bytes


def rc4(key, data):
    state, j = list(range(256)), 0
    for i in range(256):
        j = (j + state[i] + key[i % len(key)]) & 255
        state[i], state[j] = state[j], state[i]
    out, i, j = bytearray(), 0, 0
    for byte in data:
        i = (i + 1) & 255
        j = (j + state[i]) & 255
        state[i], state[j] = state[j], state[i]
        out.append(byte ^ state[(state[i] + state[j]) & 255])
    return bytes(out)


def unwrap(key, body, packed):
    body = rc4(key, body)
    return gzip.decompress(body) if packed and body else body


def wrap(key, body, may_pack, fault=''):
    """The bytes to send, and whether they are compressed."""
    packed = may_pack and len(body) > PACKED_ABOVE
    if packed:
        body = gzip.compress(body, 6)
    if fault == 'broken-gzip':
        body, packed = b'\x1f\x8b' + body[:20], True
    return rc4(b'another key' if fault == 'wrong-key' else key, body), packed
