using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>Where the sides stand in a battlefield, and what moves in it.</summary>
public interface IMatchEnvironment
{
    /// <summary>The promise resolves when the animation is over or another one has taken its place.</summary>
    IPromise RunAnimation(string animationState);
    EnvironmentCharacterLocationData CharacterLocationLeft { get; }
    EnvironmentCharacterLocationData CharacterLocationRight { get; }
}

public readonly record struct EnvironmentCharacterLocationData(Vector3 Position);
