using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>An ability that the computer is charging. Resolves when the ability is used or dropped.</summary>
/// <param name="startingPercent">The charge until the first update, which replaces it with that of the elapsed time.</param>
/// <param name="abilitySpeed">How many seconds a full charge takes.</param>
public sealed class VellBasicAIAbilityItem(int abilityIndex, float startingPercent, float abilitySpeed) : Deferred
{
    float timeElapsed;

    /// <summary>Raised on every update, even if nothing has changed.</summary>
    public event Action<float>? OnCurrentPercent;

    public int AbilityIndex { get; set; } = abilityIndex;

    /// <summary>The ability is fully charged at 1.</summary>
    public float CurrentPercent { get; private set; } = startingPercent;

    /// <summary>How many seconds a full charge takes.</summary>
    public float AbilitySpeed { get; } = abilitySpeed;

    public void UpdateTimeElapsed(float addTime)
    {
        timeElapsed += addTime;
        CurrentPercent = timeElapsed / AbilitySpeed;
        OnCurrentPercent?.Invoke(CurrentPercent);
    }
}
