namespace Kestra.Vantrel.Dialog;

/// <summary>A speaker's picture beside the dialogue box.</summary>
public interface ICharacterPortrait
{
    /// <summary>Removes the picture.</summary>
    void Finish();
}

/// <summary>The background behind the speakers.</summary>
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
