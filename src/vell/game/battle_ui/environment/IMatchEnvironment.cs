using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>The positions of the two teams in a battlefield, and the animations of the battlefield.</summary>
public interface IMatchEnvironment
{
    /// <summary>The promise resolves when the animation is over or another one has replaced it.</summary>
    IPromise RunAnimation(string animationState);
    EnvironmentCharacterLocationData CharacterLocationLeft { get; }
    EnvironmentCharacterLocationData CharacterLocationRight { get; }
}

public readonly record struct EnvironmentCharacterLocationData(Vector3 Position);
