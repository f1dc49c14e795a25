// Transforms a picture's colours with a matrix, then tints it.
#pragma include FullScreen
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
uniform mat4 _ColorCorrectMatrix;
uniform vec4 _ColorTint;
void main() {
    vec4 source = texture(_MainTex, point);
    vec3 color = (_ColorCorrectMatrix * vec4(source.rgb, 1.0)).rgb;
    fragment = vec4(mix(color, color * _ColorTint.rgb, _ColorTint.a), source.a);
}
#endif
