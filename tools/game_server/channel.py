"""The same requests over Socket.IO. An event is named like its request; its values are the encrypted bytes, and whether
they are compressed. The acknowledgement has the code, the text, the body, and whether the body is compressed."""
import asyncio
from urllib.parse import parse_qs

import socketio

from . import endpoints, wire
from .players import Refused


def attach(app, server):
    socket = socketio.AsyncServer(async_mode='aiohttp', transports=['websocket'], cors_allowed_origins=[])
    socket.attach(app)
    tokens = {}

    @socket.event
    async def connect(id, environ):
        query = {name: values[0] for name, values in parse_qs(environ.get('QUERY_STRING', '')).items()}
        token = query.get('x-token', '')
        try:
            player = server.players.by_token(token)
        except Refused:
            server.tell('a socket without a valid login: refused')
            return False
        tokens[id] = token, query.get('x-accept-gzip') == '1'
        server.tell(f'socket of {player["id"]} open')
        return True

    @socket.event
    async def disconnect(id):
        tokens.pop(id, None)
        server.tell('socket closed')

    @socket.on('*')
    async def request(name, id, body=b'', packed=False):
        token, may_pack = tokens.get(id, ('', False))
        if name == 'CLogin' or not endpoints.is_known(name):
            server.tell(f'{name} MUST NOT COME OVER THE SOCKET' if name == 'CLogin' else f'{name} isn\'t known')
            return '4', 'this request isn\'t known here', None, False
        fault = server.fault(name)
        if fault.startswith('late='):
            await asyncio.sleep(float(fault.removeprefix('late=')))
        code, text, reply = server.serve(name, body, packed, token, fault)
        if fault in ('no-ack', 'lose-reply'):
            await asyncio.Event().wait()
        if fault == 'short-ack':
            return (str(code),)
        reply, packed = wire.wrap(server.secret.encode(), reply, may_pack, fault) if reply else (None, False)
        return str(code), text, reply, packed

    return socket
