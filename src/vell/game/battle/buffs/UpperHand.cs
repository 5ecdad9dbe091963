namespace Vell.Game.Battle;

/// <summary>
/// Applies the advantage of types: a fighter whose type beats the opponent's type has a buff for as long as the two face each other. Other buffs
/// are limited to one for each side; this one comes on top, and isn't removed when the buffs are cleared.
/// </summary>
public sealed class UpperHand : VantrelInitializableBehaviour
{
    const string BuffTemplate = "Templates/Buffs/upper_hand";

    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;
    [Inject] readonly VellBuff.Factory buffFactory = null!;
    VellBuff? buff;

    protected override void Created() => characterBattleManager.OnCharacterSwitch += Compare;
    protected override void Destroyed() => characterBattleManager.OnCharacterSwitch -= Compare;

    void Compare(Side side, int index)
    {
        if (buff.IsAlive()) buff.End();
        buff = null;
        if (Fighter(Side.Left) is not { } left || Fighter(Side.Right) is not { } right) return;
        if (Beats(left, right)) GiveBuff(Side.Left, left);
        else if (Beats(right, left)) GiveBuff(Side.Right, right);
    }

    /// <summary>Null until the side's first fighter has entered.</summary>
    VellCharacterBattleController? Fighter(Side side) =>
        characterBattleManager.GetActiveForSide(side) is { Object.IsActiveInHierarchy: true } fighter ? fighter : null;

    void GiveBuff(Side side, VellCharacterBattleController fighter) =>
        buff = buffFactory.Create(side, fighter.Stats, World.Resources.Load<SceneObject>(BuffTemplate));

    static bool Beats(VellCharacterBattleController fighter, VellCharacterBattleController opponent) =>
        opponent.Representation.AlienBase.AlienType is { } type
        && fighter.Representation.AlienBase.CheckRelationshopAgainstAlienTypeID(type.AlienTypeId) == AlienTypeRelationship.ADVANTAGE;
}
