namespace Vell.Game.Battle;

/// <summary>Something that a buff does to its fighter for as long as it lasts.</summary>
public abstract class VellBuffEffect : VantrelInitializableBehaviour
{
    /// <summary>The fighter that has the buff.</summary>
    protected VellCharacterBattleController Fighter { get; private set; } = null!;

    /// <summary>The stats of the alien that gave the buff.</summary>
    protected AlienStats Stats { get; private set; } = null!;

    protected override void Initialized()
    {
        var buff = Get<VellBuff>()!;
        (Fighter, Stats) = (buff.CharacterController, buff.Stats);
    }
}
