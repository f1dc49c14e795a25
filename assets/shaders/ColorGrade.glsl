// Replaces each colour by its entry in a lookup table. The table's texture is a row of squares, with as many squares as
// each is high in pixels.
#pragma include FullScreen
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
uniform sampler2D _LutTex;
uniform float _Intensity;
vec3 InSquare(vec3 color, float square, float size) {
    vec2 at = color.rg * (size - 1.0) + 0.5;
    return texture(_LutTex, vec2(square * size + at.x, at.y) / vec2(size * size, size)).rgb;
}
void main() {
    vec4 source = texture(_MainTex, point);
    float size = float(textureSize(_LutTex, 0).y);
    vec3 color = clamp(source.rgb, 0.0, 1.0);
    float blue = color.b * (size - 1.0), below = floor(blue);
    vec3 graded = mix(InSquare(color, below, size), InSquare(color, min(below + 1.0, size - 1.0), size), blue - below);
    fragment = vec4(mix(source.rgb, graded, _Intensity), source.a);
}
#endif
