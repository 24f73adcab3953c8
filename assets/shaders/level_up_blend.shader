// A flat piece of the town, gone at 0 and whole at 1. It thins late, so that no grass shows between two yards.
property float _Transition 1

fragment
vec4 fragment() { return texture(_MainTex, uv, -0.5) * color * _Transition * (2.0 - _Transition); }
