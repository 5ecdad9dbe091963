namespace Vell.Game.Menu;

/// <summary>Lets animation clips change a colour in a text's material. It uses a copy, so that other texts of the same style don't change.</summary>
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
            var style = textMesh.Look ?? textMesh.Style;
            textMesh.Look = style with { Material = cachedMaterial = style.Material.Copy() };
        }
        cachedMaterial.Set(materialValue, color);
    }
}
