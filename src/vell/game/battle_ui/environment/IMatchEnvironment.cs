using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>The places of the sides in a battlefield, and its animations.</summary>
public interface IMatchEnvironment
{
    /// <summary>The promise resolves when the animation is over or another one has replaced it.</summary>
    IPromise RunAnimation(string animationState);
    EnvironmentCharacterLocationData CharacterLocationLeft { get; }
    EnvironmentCharacterLocationData CharacterLocationRight { get; }
}

public readonly record struct EnvironmentCharacterLocationData(Vector3 Position);
