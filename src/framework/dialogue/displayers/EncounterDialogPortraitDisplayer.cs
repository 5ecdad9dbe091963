using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the speaker's portrait and turns the camera to the speaker.</summary>
public sealed class EncounterDialogPortraitDisplayer : SpeakerDisplayer
{
    /// <summary>A separate factory, so that these portraits can look different from those of <see cref="DialogPortraitDisplayer"/>.</summary>
    public sealed class ArtFactory : Factory<UIRect, CharacterPortraitId, ICharacterPortrait?>;

    [InjectOptional] readonly ArtFactory? artFactory;
    [InjectOptional] readonly ICharacterFocusSystem? focusSystem;

    ILens? focusLens;

    protected override ICharacterPortrait? Create(CharacterPortraitId id)
    {
        focusLens = focusSystem?.TryFocusCharacter(id);
        return artFactory?.Create(PortraitParent, id);
    }

    protected override void Remove()
    {
        LensUtilities.FlushLens(ref focusLens);
        base.Remove();
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref focusLens);
}
