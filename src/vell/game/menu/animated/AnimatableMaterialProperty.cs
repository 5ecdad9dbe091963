namespace Vell.Game.Menu;

/// <summary>Lets animation clips change a number in a renderer's material. It uses a copy, so that objects that share the material don't change.</summary>
public sealed class AnimatableMaterialProperty : Component
{
    [Authored] public Renderer rendererToSet = null!;
    [Authored] public string fieldToSet = "";
    [Authored] public float setTo;

    protected override void Created() => rendererToSet.Material = rendererToSet.Material.Copy();
    protected override void LateFrame() => rendererToSet.Material.Set(fieldToSet, setTo);
}
