namespace Vell.App.Debug;

/// <summary>The space key writes into the log what heroes need for each level.</summary>
public sealed class DebugStatsTest : Component
{
    [Authored] public bool showLevelReq;

    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    protected override void Frame()
    {
        if (!showLevelReq || !World.Input.KeysPressed.Contains(Key.Space)) return;
        for (int level = 1; level <= gameConstants.MaxCharacterLevel; level++)
            World.Log.Write($"Experience Required to Level to {level + 1} : {gameConstants.EconomyScriptable.CharacterXpNeededToLevel(level)}");
    }
}
