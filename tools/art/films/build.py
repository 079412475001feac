"""Makes the films in content/films from the game's own pictures and sounds: blender -b -P tools/art/films/build.py

Each layer of a film is a picture that moves from one place to another and may fade in.
"""
import sys
from pathlib import Path

import bpy

sys.path.insert(0, str(Path(__file__).resolve().parents[1]))
import catalogue  # noqa: E402

WIDTH, HEIGHT, RATE = 480, 270, 20

# picture, size, (x, y) at the beginning and at the end in pixels from the middle, seconds of its fade-in: begin, end
TITLE = dict(seconds=4, sound='AU_Wish_LegendAppear', layers=[
    ('Scenery_Sky', .62, (0, -12), (0, 4), None),
    ('Scenery_Outskirts', .40, (0, -66), (0, -50), None),
    ('Scenery_Clouds', .42, (-14, -120), (10, -108), None),
    ('Scenery_City', .24, (0, -84), (0, -56), None),
    ('Scenery_CloudsNear', .44, (16, -150), (-10, -132), None),
    ('Title_Logo', .30, (0, 42), (0, 48), (1.1, 2.2)),
])


def key(thing, path, frame, value):
    setattr(thing, path, value)
    thing.keyframe_insert(path, frame=frame)


def build(name, film):
    scene = bpy.data.scenes.new(name)
    bpy.context.window.scene = scene
    scene.view_settings.view_transform = 'Standard'
    scene.frame_start, scene.frame_end = 1, int(film['seconds'] * RATE)
    render = scene.render
    render.resolution_x, render.resolution_y, render.fps = WIDTH, HEIGHT, RATE
    render.image_settings.file_format = 'FFMPEG'
    codec = render.ffmpeg
    codec.format, codec.codec, codec.audio_codec = 'WEBM', 'WEBM', 'VORBIS'
    codec.constant_rate_factor, codec.audio_bitrate, codec.gopsize = 'VERYLOW', 48, 4 * RATE
    render.filepath = str(catalogue.CONTENT / 'films' / (name + '.webm'))
    render.use_file_extension = False
    strips = scene.sequence_editor_create().sequences
    for channel, (picture, size, start, end, fade) in enumerate(film['layers'], 1):
        path = str(catalogue.CONTENT / 'interface' / (picture + '.png'))
        strip = strips.new_image(picture, path, channel, 1, fit_method='ORIGINAL')
        strip.frame_final_duration = scene.frame_end
        strip.blend_type = 'ALPHA_OVER'
        strip.transform.scale_x = strip.transform.scale_y = size
        for frame, (x, y) in ((1, start), (scene.frame_end, end)):
            key(strip.transform, 'offset_x', frame, x)
            key(strip.transform, 'offset_y', frame, y)
        for frame, alpha in ((fade[0] * RATE, 0), (fade[1] * RATE, 1)) if fade else ():
            key(strip, 'blend_alpha', frame, alpha)
    strips.new_sound(film['sound'], str(catalogue.CONTENT / 'sounds' / (film['sound'] + '.ogg')), len(film['layers']) + 1, 1)
    bpy.ops.render.render(animation=True, scene=name)


(catalogue.CONTENT / 'films').mkdir(exist_ok=True)
build('Title', TITLE)
catalogue.write('films', [dict(address='FM_Title', kind='video clip', file='Title.webm', seconds=TITLE['seconds'], about='the city and the name of the game')])
