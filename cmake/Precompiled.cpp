// Carries the precompiled header. Also the only source of modules that consist of headers.
