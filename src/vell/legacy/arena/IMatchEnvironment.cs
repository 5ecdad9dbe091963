namespace Vell.Legacy.Arena;

/// <summary>Where the sides stand in a battlefield.</summary>
public interface IMatchEnvironment
{
    EnvironmentCharacterLocationData CharacterLocationLeft { get; }
    EnvironmentCharacterLocationData CharacterLocationRight { get; }
    void RunAnimation();
}

public readonly record struct EnvironmentCharacterLocationData(Vector3 Position);
