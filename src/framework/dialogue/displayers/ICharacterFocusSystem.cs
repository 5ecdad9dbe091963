using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Dialog;

/// <summary>Turns the camera to the speaker.</summary>
public interface ICharacterFocusSystem
{
    /// <summary>Returns null if the speaker isn't in sight.</summary>
    ILens? TryFocusCharacter(CharacterPortraitId id);
}
