namespace Vell.Arena;

/// <summary>Replaces materials of a model.</summary>
public sealed class TorkSkinScriptable : Asset
{
    public sealed class TorkSkinMaterialOverride
    {
        [Authored] public Material Material = Material.Default;

        /// <summary>The identifier of the parts that get the material.</summary>
        [Authored] public string MaterialOverrideSlot = "";
    }

    [Authored] public List<TorkSkinMaterialOverride> MaterialOverrides = [];
}

/// <summary>On a model: the parts whose material a skin may replace, and the identifier by which it does.</summary>
public sealed class TorkSkinMaterialOverride : Component
{
    [Authored] public string Id = "";
    [Authored] public List<Renderer> MeshRenderers = [];
}
