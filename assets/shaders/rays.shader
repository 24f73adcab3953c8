// Light that falls through the air. At `_Transparency` 0 it is gone.
blend add
property float _Transparency 1

fragment
vec4 fragment() { return texture(_MainTex, uv) * color * _Transparency; }
