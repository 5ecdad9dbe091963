namespace Vell.Arena;

/// <summary>Replaces materials of a model.</summary>
public sealed class TorkSkinScriptable : Asset
{
    public sealed class TorkSkinMaterialOverride
    {
        [Authored] public Material Material = Material.Default;
        [Authored] public string MaterialOverrideSlot = "";
    }

    [Authored] public List<TorkSkinMaterialOverride> MaterialOverrides = [];
}

/// <summary>The parts of a model that a skin paints under the same name.</summary>
public sealed class TorkSkinMaterialOverride : Component
{
    [Authored] public string Id = "";
    [Authored] public List<Renderer> MeshRenderers = [];
}
