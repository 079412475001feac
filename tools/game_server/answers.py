"""The answer to each request. A function gets the request, the player (None without a login) and the server, and returns
the reply. It raises `Refused` or `Conflict` to refuse a request."""
import hashlib
import json
import pathlib
import re

from .players import TOKEN_LIFE, Refused

TEXTS = pathlib.Path(__file__).resolve().parent / 'answers'


class Conflict(Refused):
    """The client's version of the profile is outdated, or it must accept the stored one. The reply contains that profile."""

    def __init__(self, copy, reply):
        super().__init__(50, 'another version is stored')
        copy['given'] = True
        self.reply = reply(profile={name: copy[name] for name in ('json', 'version', 'force')})


def text(name):
    file = TEXTS / f'{name}.json'
    return file.read_text() if re.fullmatch(r'\w+', name) and file.exists() else '{}'


def login(request, _, server):
    players = server.players
    if request.refresh_token:
        player = players.by_refresh(request.refresh_token)
    elif request.facebook_token:
        player = players.owner('facebook', request.facebook_token) or players.new('facebook', request.facebook_token)
    elif request.apple_identity_token:
        if not request.apple_authorization_code:
            raise Refused(2, 'the authorization code is missing')
        player = players.owner('apple', request.apple_identity_token) or players.new('apple', request.apple_identity_token)
    elif request.email:
        player = players.owner('email', request.email) or players.new('email', request.email)
    else:
        player = device_owner(request, server)
    if request.group_id:
        player['group'] = request.group_id
    reply = server.messages['SLogin'](player_id=player['id'], token=players.log_in(player), refresh_token=player['refresh'],
                                      timestamp=server.milliseconds(), expire=TOKEN_LIFE * 1000, group_id=player['group'])
    reply.region.country_code, reply.region.country_name, reply.region.time_zone = 'DE', 'Germany', 'Europe/Berlin'
    if player['facebook']:
        reply.facebook_id = reply.facebook_name = player['facebook'][0]
    if player['apple']:
        reply.apple_account_id = player['apple'][0]
    return reply


def device_owner(request, server):
    proof = hashlib.sha1((request.device_id + server.secret).encode()).hexdigest()
    if not request.device_id or request.checksum != proof:
        raise Refused(3, 'the checksum is wrong')
    players = server.players
    if player := players.owner('device', request.device_id):
        return player
    if player := players.owner('device', request.old_device_id):
        player['device'].append(request.device_id)
        return player
    player = players.new('device', request.device_id)
    server.tell(f'new player {player["id"]}')
    return player


def bind_facebook(request, player, server):
    server.players.bind(player, 'facebook', request.facebook_token, 19)
    return server.messages['SBindFacebook'](facebook_id=request.facebook_token, facebook_name=request.facebook_token)


def bind_apple(request, player, server):
    server.players.bind(player, 'apple', request.apple_identity_token, 20)
    return server.messages['SBindApple'](apple_account_id=request.apple_identity_token)


def unbind(how, name):
    def answer(_, player, server):
        player[how] = []
        return server.messages[name]()
    return answer


def heart_beat(_, __, server):
    return server.messages['SHeartBeat'](timestamp=server.milliseconds())


# Profiles: {'json', 'version', 'force', 'given'}; `force` ends when a client that has received the profile updates it.
def stored(player):
    if player['profile'] is None:
        raise Refused(49, 'there is no profile')
    return player['profile']


def get_profile(request, player, server):
    copy = stored(player)
    if copy['force'] or request.old_version != copy['version']:
        raise Conflict(copy, server.messages['SGetProfile'])
    return server.messages['SGetProfile']()


def create_profile(request, player, server):
    if player['profile'] is not None:
        raise Refused(48, 'there is a profile already')
    store(request.profile, player, server)
    return server.messages['SCreateProfile']()


def update_profile(request, player, server):
    copy = stored(player)
    if request.old_version != copy['version'] or (copy['force'] and not copy['given']):
        raise Conflict(copy, server.messages['SUpdateProfile'])
    store(request.profile, player, server)
    return server.messages['SUpdateProfile'](profile={'version': player['profile']['version']})


def store(profile, player, server):
    player['profile'] = {'json': profile.json, 'version': profile.version, 'force': False, 'given': False}
    server.tell(f'profile of {player["id"]}: version {profile.version}')


def send_events(request, player, server):
    for event in request.bi_events:
        record = server.messages[event.payload_type].FromString(event.payload)
        kind = record.WhichOneof('payload')
        name = event_name(getattr(record, kind)) if kind else event.payload_type
        server.players.events.append({'player': event.common.player_id, 'type': event.payload_type, 'kind': kind, 'name': name})
        server.tell(f'event {name}')
    return server.messages['SSendEvents']()


def event_name(record):
    """The value of the field that says which event it is, such as GameEventFirstKill."""
    for field in record.DESCRIPTOR.fields:
        if field.enum_type and field.label != field.LABEL_REPEATED:
            value = field.enum_type.values_by_number.get(getattr(record, field.name))
            if value:
                return ''.join(word.capitalize() for word in value.name.split('_'))
    return record.DESCRIPTOR.name


def get_config(request, _, server):
    reply = server.messages['SGetConfig']()
    reply.config.json = text(f'config_{request.route or "default"}')
    return reply


def get_personas(_, player, server):
    reply = server.messages['SGetPersonas']()
    known = json.loads(text('personas'))
    for name, value in known.items():
        setattr(reply.personas, name, value)
    reply.personas.player_id = player['id']
    return reply


def get_test_groups(_, __, server):
    return server.messages['SGetTestGroups'](group_ids=json.loads(text('test_groups')) or [])


def get_segmentation(request, _, server):
    """The requested segments, or all of them: {"name": {"config": ..., "group": 1}}."""
    reply = server.messages['SGetSegmentationConfig']()
    for name, segment in json.loads(text('segments')).items():
        if not request.config_key or name in request.config_key:
            reply.config_data[name] = json.dumps(segment['config'])
            reply.group_id_data[name] = segment['group']
    return reply


ANSWERS = {
    'CLogin': login,
    'CBindFacebook': bind_facebook,
    'CBindApple': bind_apple,
    'CUnbindFacebook': unbind('facebook', 'SUnbindFacebook'),
    'CUnbindApple': unbind('apple', 'SUnbindApple'),
    'CHeartBeat': heart_beat,
    'CGetProfile': get_profile,
    'CCreateProfile': create_profile,
    'CUpdateProfile': update_profile,
    'CSendEvents': send_events,
    'CGetConfig': get_config,
    'CGetPersonas': get_personas,
    'CGetTestGroups': get_test_groups,
    'CGetSegmentationConfig': get_segmentation,
}


def answer(name, request, player, server):
    """Requests without a function in ANSWERS get an empty reply."""
    if name in ANSWERS:
        return ANSWERS[name](request, player, server)
    return server.messages['S' + name[1:]]()
