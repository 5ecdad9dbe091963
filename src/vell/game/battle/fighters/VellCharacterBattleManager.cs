using System.Collections;
using Side = Vell.Game.Battle.VellCombatSystem.Side;

namespace Vell.Game.Battle;

/// <summary>Keeps the fighters of both sides, of which one each is active.</summary>
public sealed class VellCharacterBattleManager : VantrelInitializableBehaviour
{
    public delegate void CharacterSwitch(Side side, int switchToIndex);

    public event CharacterSwitch OnCharacterSwitch = (_, _) => { };

    public int LeftIndex { get; set; }

    /// <summary>Whether the player's first alien has entered.</summary>
    public bool LeftActive { get; set; }

    public VellCharacterBattleController AddCharacter(AlienInstanceRecipe recipe, Side side) => throw new NotImplementedException();

    /// <summary>Null while the side has no fighter at its index.</summary>
    public VellCharacterBattleController? GetActiveForSide(Side side) => throw new NotImplementedException();
    public VellCharacterInfo GetCharacterInfoForIndex(Side side, int index) => throw new NotImplementedException();
    public void StartActiveCharacter(Side side) => OnCharacterSwitch(side, 0);
    public void EndActiveCharacter(Side side) => throw new NotImplementedException();

    /// <summary>A queued change waits until the present fighter is free.</summary>
    public IEnumerator ChangeActiveForSide(Side side, int index, bool queued) => throw new NotImplementedException();
}
