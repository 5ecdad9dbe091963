namespace Vell.Game.Menu;

/// <summary>Gives clips a number of a renderer's material to move; others that share the material keep theirs.</summary>
public sealed class AnimatableMaterialProperty : Component
{
    [Authored] public Renderer rendererToSet = null!;
    [Authored] public string fieldToSet = "";
    [Authored] public float setTo;

    protected override void Created() => rendererToSet.Material = rendererToSet.Material.Copy();
    protected override void LateFrame() => rendererToSet.Material.Set(fieldToSet, setTo);
}
