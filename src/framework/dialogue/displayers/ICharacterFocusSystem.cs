using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Dialog;

/// <summary>Controls the camera while a character speaks.</summary>
public interface ICharacterFocusSystem
{
    /// <summary>Turns the camera to the speaker until the lens is finished. Returns null if the speaker isn't in sight.</summary>
    ILens? TryFocusCharacter(CharacterPortraitId id);
}
