using System.Collections;

namespace Vell.Game.Battle;

/// <summary>What stands between the start of a battle and its fight.</summary>
public interface IBattleIntro
{
    /// <summary>Makes the fighters and puts them in their places.</summary>
    void SetupCharacterAssets();

    /// <summary>Ends when the enemy's first alien has entered and all have spoken.</summary>
    IEnumerator RunIntro();

    /// <summary>Ends when the player's first alien stands on the field.</summary>
    IEnumerator RunAlienSwap();
}
