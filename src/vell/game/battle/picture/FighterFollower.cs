namespace Vell.Game.Battle;

/// <summary>
/// Keeps an effect at the feet of a fighter. Runs after <see cref="FighterPicture"/>, which decides where the fighter is drawn.
/// </summary>
[CallbackOrder(Late = 60)]
public sealed class FighterFollower : Component
{
    FighterPicture? fighter;

    public void Follow(FighterPicture fighter)
    {
        this.fighter = fighter;
        LateFrame();
    }

    protected override void LateFrame()
    {
        if (fighter.IsAlive()) Transform.Position = fighter.Feet;
    }
}
