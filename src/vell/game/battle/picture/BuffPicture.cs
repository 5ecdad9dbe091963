namespace Vell.Game.Battle;

/// <summary>Keeps what is seen of a buff on the figure of who wears it.</summary>
[CallbackOrder(Late = 60)]
public sealed class BuffPicture : Component
{
    FighterPicture? wearer;

    protected override void Start() => wearer = GetInParents<FighterPicture>();

    protected override void LateFrame()
    {
        if (wearer.IsAlive()) Transform.Position = Transform.Position with { X = wearer.Feet.X };
    }
}
