// Compiling this file is the test: no header of the engine includes an outside library or the macros of the window
// system, which would clash with names of the game.
#include "EveryEngineHeader.h"

#if defined(AL_AL_H) || defined(AL_ALC_H) || defined(CURLINC_CURL_H) || defined(DETOURNAVMESH_H) ||               \
    defined(FMT_FORMAT_H_) || defined(FREETYPE_H_) || defined(GLM_VERSION) || defined(GOOGLE_PROTOBUF_VERSION) || \
    defined(HB_H) || defined(IMGUI_VERSION) || defined(NLOHMANN_JSON_VERSION_MAJOR) ||                            \
    defined(OPENSSL_VERSION_NUMBER) || defined(RECAST_H) || defined(SDL_h_) || defined(TINY_GLTF_H_) ||           \
    defined(TNT_FILAMENT_ENGINE_H) || defined(U_ICU_VERSION) || defined(ZLIB_H) || defined(_X11_XLIB_H_) ||       \
    defined(BOOST_VERSION) || defined(_OV_FILE_H_) || defined(_OGG_H) || defined(VPX_VPX_CODEC_H_) ||             \
    defined(INCLUDE_WEBM_READER_H_)
#error "a header of the engine includes an outside library's"
#endif

#if defined(None) || defined(Bool) || defined(Always) || defined(Status) || defined(Success)
#error "a macro of the window system reaches the game"
#endif
