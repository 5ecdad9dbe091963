namespace Vell.Game.Menu;

/// <summary>Gives clips a colour of a text's material to move; other texts of the same style keep theirs.</summary>
public sealed class RichTextMaterialAnimator : Component
{
    [Authored] public Color color = Color.White;
    [Authored] public string materialValue = "";
    [Authored] public Label textMesh = null!;

    Material? cachedMaterial;

    protected override void LateFrame()
    {
        if (materialValue.Length == 0) return;
        if (cachedMaterial == null)
        {
            var look = textMesh.Look ?? textMesh.Style;
            textMesh.Look = look with { Material = cachedMaterial = look.Material.Copy() };
        }
        cachedMaterial.Set(materialValue, color);
    }
}
