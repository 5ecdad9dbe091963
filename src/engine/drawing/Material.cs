namespace Vell.Engine;

public enum BlendMode { Normal, Additive, Multiply, Opaque }

/// <summary>
/// How pixels are coloured: the body of a GLSL main function that sets gl_FragColor from <c>texture2D(ps_s0, vTexCoord0.xy)</c> and
/// <c>vFrontColor</c> (both premultiplied), and the names of the four-float parameters it reads. No source: texture times colour.
/// </summary>
public sealed class Shader(string name, string? source = null, params string[] parameters)
{
    public static readonly Shader Plain = new("Plain");

    public string Name { get; } = name;
    public string? Source { get; } = source;
    public IReadOnlyList<string> Parameters { get; } = parameters;

    /// <summary>What a new material starts with, in the order of the parameters; those beyond the list start at zero.</summary>
    public IReadOnlyList<Vector4> Defaults { get; init; } = [];

    internal object? DeviceData;
}

/// <summary>A shader with its values. Renderers that share one are drawn together; a copy of its own allows values of its own.</summary>
public sealed class Material
{
    public static readonly Material Default = new("Default", Shader.Plain);

    /// <summary>Looks like the default where nothing shows through, and costs less.</summary>
    public static readonly Material Opaque = new("Opaque", Shader.Plain, BlendMode.Opaque);
    public static readonly Material Additive = new("Additive", Shader.Plain, BlendMode.Additive);

    readonly Vector4[] values;

    public Material(string name, Shader shader, BlendMode blend = BlendMode.Normal)
    {
        Name = name;
        Shader = shader;
        Blend = blend;
        values = new Vector4[shader.Parameters.Count];
        for (int i = 0; i < shader.Defaults.Count; i++) values[i] = shader.Defaults[i];
    }

    public string Name { get; }
    public Shader Shader { get; }
    public BlendMode Blend { get; set; }
    public ReadOnlySpan<Vector4> Values => values;

    public Material Copy()
    {
        var copy = new Material(Name, Shader, Blend);
        copy.CopyValuesFrom(this);
        return copy;
    }

    /// <summary>Looks like another material with the same shader again.</summary>
    public void CopyValuesFrom(Material other) => other.values.CopyTo(values, 0);

    public bool Has(string parameter) => IndexOf(parameter) >= 0;

    /// <summary>The value, or zero when the shader has no such parameter.</summary>
    public Vector4 Get(string parameter) => IndexOf(parameter) is var i and >= 0 ? values[i] : default;

    /// <summary>Setting a parameter that the shader lacks does nothing.</summary>
    public void Set(string parameter, Vector4 value)
    {
        if (IndexOf(parameter) is var i and >= 0) values[i] = value;
    }

    public void Set(string parameter, float value) => Set(parameter, new Vector4(value, 0, 0, 0));
    public void Set(string parameter, Color value) => Set(parameter, new Vector4(value.R, value.G, value.B, value.A));

    int IndexOf(string parameter)
    {
        for (int i = 0; i < Shader.Parameters.Count; i++)
            if (Shader.Parameters[i] == parameter) return i;
        return -1;
    }
}
