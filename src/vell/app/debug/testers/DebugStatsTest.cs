namespace Vell.App.Debug;

/// <summary>Logs the experience that heroes need for each level when the space key is pressed.</summary>
public sealed class DebugStatsTest : Component
{
    /// <summary>Whether the component reacts to the key.</summary>
    [Authored] public bool showLevelReq;

    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    protected override void Frame()
    {
        if (!showLevelReq || !World.Input.KeysPressed.Contains(Key.Space)) return;
        for (int level = 1; level <= gameConstants.MaxCharacterLevel; level++)
            World.Log.Write($"Experience Required to Level to {level + 1} : {gameConstants.EconomyScriptable.CharacterXpNeededToLevel(level)}");
    }
}
