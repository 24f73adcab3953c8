// A picture washed with a colour.
property color _FlashColor #ffffff
property float _FlashAmount 0

fragment
vec4 fragment() {
    vec4 picture = texture(_MainTex, uv, -0.5) * color;
    return mix(picture, _FlashColor * picture.a, _FlashAmount);
}
