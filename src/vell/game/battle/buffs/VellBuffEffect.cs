namespace Vell.Game.Battle;

/// <summary>What a buff does to its wearer, for as long as it is there.</summary>
public abstract class VellBuffEffect : VantrelInitializableBehaviour
{
    /// <summary>Who wears the buff.</summary>
    protected VellCharacterBattleController Fighter { get; private set; } = null!;

    /// <summary>Those of who gave it.</summary>
    protected AlienStats Stats { get; private set; } = null!;

    protected override void Initialized()
    {
        var buff = Get<VellBuff>()!;
        (Fighter, Stats) = (buff.CharacterController, buff.Stats);
    }
}
