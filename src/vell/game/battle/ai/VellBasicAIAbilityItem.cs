using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>An ability that the computer charges. It resolves when it is used or dropped.</summary>
public sealed class VellBasicAIAbilityItem(int abilityIndex, float startingPercent, float abilitySpeed) : Deferred
{
    float timeElapsed;

    /// <summary>Raised at every update, also when nothing changed.</summary>
    public event Action<float>? OnCurrentPercent;

    public int AbilityIndex { get; set; } = abilityIndex;

    /// <summary>Full at 1.</summary>
    public float CurrentPercent { get; private set; } = startingPercent;

    /// <summary>Seconds until it is full.</summary>
    public float AbilitySpeed { get; } = abilitySpeed;

    public void UpdateTimeElapsed(float addTime)
    {
        timeElapsed += addTime;
        CurrentPercent = timeElapsed / AbilitySpeed;
        OnCurrentPercent?.Invoke(CurrentPercent);
    }
}
