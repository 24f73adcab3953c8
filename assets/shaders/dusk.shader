// Darkens what lies behind it, towards its own colour.
blend multiply

fragment
vec4 fragment() { return color; }
