// A picture that shines: it only brightens what lies behind it.
blend add

fragment
vec4 fragment() { return texture(_MainTex, uv) * color; }
