// A tutorial's shade, as clear as the grab in `_MainTex` is opaque: a soft focus makes a soft hole.
property float _Transparency 0
property color _Shade #140a2ca0

fragment
vec4 fragment() { return _Shade * (1.0 - smoothstep(0.0, 1.0, texture(_MainTex, screen).a)) * _Transparency; }
