// Carries the precompiled header; also stands in for a module that has headers only.
