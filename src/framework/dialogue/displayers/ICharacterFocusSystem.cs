using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Dialog;

/// <summary>Turns the camera to who speaks.</summary>
public interface ICharacterFocusSystem
{
    /// <summary>Null: the speaker is not in sight.</summary>
    ILens? TryFocusCharacter(CharacterPortraitId id);
}
