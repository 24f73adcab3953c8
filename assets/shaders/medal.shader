// A picture that a streak of coloured light crosses again and again.
property color _ColorMask #ffffff

fragment
vec4 fragment() {
    vec4 picture = texture(_MainTex, uv, -0.5) * color;
    float way = mod(_Time * 900.0, 1500.0) - 500.0;
    float beside = world.x - world.y * 0.5 - way;
    float light = 0.55 * (1.0 - smoothstep(10.0, 46.0, abs(beside)));
    return picture + vec4(_ColorMask.rgb, 0.0) * light * picture.a;
}
