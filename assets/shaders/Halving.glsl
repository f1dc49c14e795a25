// Blurs a picture while its size is halved or doubled. Use it together with FullScreen.
#ifdef FRAGMENT
vec4 Shrunk() {
    vec2 pixel = Pixel();
    vec4 around = texture(_MainTex, point - pixel) + texture(_MainTex, point + pixel) +
                  texture(_MainTex, point + vec2(pixel.x, -pixel.y)) + texture(_MainTex, point + vec2(-pixel.x, pixel.y));
    return texture(_MainTex, point) * 0.5 + around * 0.125;
}
vec4 Grown() {
    vec2 near = Pixel() * 0.5, far = near * 2.0;
    vec4 straight = texture(_MainTex, point + vec2(far.x, 0.0)) + texture(_MainTex, point - vec2(far.x, 0.0)) +
                    texture(_MainTex, point + vec2(0.0, far.y)) + texture(_MainTex, point - vec2(0.0, far.y));
    vec4 across = texture(_MainTex, point + near) + texture(_MainTex, point - near) +
                  texture(_MainTex, point + vec2(near.x, -near.y)) + texture(_MainTex, point + vec2(-near.x, near.y));
    return (straight + across * 2.0) / 12.0;
}
#endif
