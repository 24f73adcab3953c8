// A flat piece of the town, gone at 0 and whole at 1.
property float _Transition 1

fragment
vec4 fragment() { return texture(_MainTex, uv, -0.5) * color * smoothstep(0.0, 1.0, _Transition); }
