using System.Collections;

namespace Vell.Game.Battle;

/// <summary>The sequence between the start of a battle and the fight itself.</summary>
public interface IBattleIntro
{
    /// <summary>Creates the fighters and places them.</summary>
    void SetupCharacterAssets();

    /// <summary>The coroutine ends when the enemy's first alien has entered and all dialogues are over.</summary>
    IEnumerator RunIntro();

    /// <summary>The coroutine ends when the player's first alien stands on the field.</summary>
    IEnumerator RunAlienSwap();
}
