    // Shared by the vertex and the fragment shader of Surface.mat.in.

    // Limits too bright colours, half by clamping and half by scaling, to keep some of their hue.
    vec3 tamed(vec3 colour) {
        return mix(min(colour, vec3(1.0)), colour / max(max(colour.r, colour.g), max(colour.b, 1.0)), 0.5);
    }

    vec3 lampLight(vec3 normal, vec3 place, int index) {
        vec3 way = materialParams.lampPlaces[index].xyz - place;
        float square = dot(way, way);
        float near = max(1.0 - square * materialParams.lampPlaces[index].w, 0.0);
        return materialParams.lampLights[index].rgb * (near * near * max(dot(normal, way * inversesqrt(square)) * 0.8 + 0.2, 0.0));
    }
