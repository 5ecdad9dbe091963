namespace Kestra.Vantrel.Dialog;

/// <summary>A speaker's picture beside the dialogue box.</summary>
public interface ICharacterPortrait
{
    /// <summary>Takes the picture away.</summary>
    void Finish();
}

/// <summary>What is seen behind the speakers.</summary>
public interface IEnvironmentBackground
{
    /// <inheritdoc cref="ICharacterPortrait.Finish"/>
    void Finish();
}

/// <summary>The ground on which the speakers stand.</summary>
public interface IEnvironmentStadium
{
    /// <inheritdoc cref="ICharacterPortrait.Finish"/>
    void Finish();
}
