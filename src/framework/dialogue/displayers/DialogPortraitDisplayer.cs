/*
 * Supplies only the creation step, while SpeakerDisplayer decides when a portrait is created, kept
 * or removed.
 */
namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the speaker's portrait.</summary>
public sealed class DialogPortraitDisplayer : SpeakerDisplayer
{
    /// <summary>
    /// DialogListenerDisplayer and DialogPreviousSpeakerDisplayer inject this type too.
    /// </summary>
    public sealed class ArtFactory : Factory<UIRect, CharacterPortraitId, ICharacterPortrait?>;

    [InjectOptional] readonly ArtFactory? artFactory;

    protected override ICharacterPortrait? Create(CharacterPortraitId id) => artFactory?.Create(PortraitParent, id);
}
