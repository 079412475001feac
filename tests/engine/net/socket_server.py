#!/usr/bin/python3
"""A Socket.IO server for the tests of SocketClient. Its first line is its port; it ends with its standard input. With a file
that has a certificate and its key it speaks TLS."""
import asyncio
import ssl
import sys
from urllib.parse import parse_qsl

import engineio
import socketio
from aiohttp import web

try:
    from engineio.async_socket import AsyncSocket
except ImportError:  # the module's name on Debian 12
    from engineio.asyncio_socket import AsyncSocket

server = socketio.AsyncServer(async_mode='aiohttp', transports=['websocket'], ping_interval=0.05)
pongs = asyncio.Queue()


async def receive(self, packet, usual=AsyncSocket.receive):
    if packet.packet_type == engineio.packet.PONG:
        pongs.put_nowait(packet)
    await usual(self, packet)


AsyncSocket.receive = receive


@server.event
async def connect(id, environ):
    query = parse_qsl(environ['QUERY_STRING'], keep_blank_values=True)
    if dict(query).get('token') == 'wrong':
        raise socketio.exceptions.ConnectionRefusedError('no such player')
    await server.emit('hello', ';'.join(f'{name}={value}' for name, value in query[2:]), to=id)


@server.on('echo')
async def echo(id, *values):
    return values


@server.on('push')
async def push(id):
    await server.emit('/push', ('first', b'', 7, None, b'\x00\xff', True), to=id)


@server.on('pings')
async def pings(id):  # answers when three pings have been answered
    for _ in range(3):
        await pongs.get()
    return 3


@server.on('leave')
async def leave(id):
    await server.disconnect(id)


async def main():
    app = web.Application()
    server.attach(app)
    runner = web.AppRunner(app)
    await runner.setup()
    identity = None
    if len(sys.argv) > 1:
        identity = ssl.create_default_context(ssl.Purpose.CLIENT_AUTH)
        identity.load_cert_chain(sys.argv[1])
    site = web.TCPSite(runner, '127.0.0.1', 0, ssl_context=identity)
    await site.start()
    print(site._server.sockets[0].getsockname()[1], flush=True)
    await asyncio.get_running_loop().run_in_executor(None, sys.stdin.read)


asyncio.run(main())
