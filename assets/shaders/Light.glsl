// Light from one sun, from the sky and from the ground. The behaviour Light sets the uniforms.
uniform vec4 _LightDirection;  // towards the sun
uniform vec4 _LightColor;
uniform vec4 _SkyLight;
uniform vec4 _GroundLight;
uniform mat4 _ColorCorrectMatrix;

vec3 Correct(vec3 color) { return (_ColorCorrectMatrix * vec4(color, 1.0)).rgb; }

vec3 LightOn(vec3 normal) {
    vec3 ambient = mix(_GroundLight.rgb, _SkyLight.rgb, normal.y * 0.5 + 0.5);
    // The sun also lights surfaces that are turned slightly away from it, which makes shapes look softer.
    float sun = max(dot(normal, _LightDirection.xyz) * 0.85 + 0.15, 0.0);
    return ambient + _LightColor.rgb * sun;
}
