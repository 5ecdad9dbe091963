using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>The button of a mode on the play tab, with its picture on the left or on the right.</summary>
public sealed class NavigablePlayPanelButton : VantrelInitializableBehaviour
{
    internal const string IsLockedParameter = "Locked", LockedState = "PlayPanelButtonLocked", IdleState = "PlayPanelButtonIdle";

    [Authored] public Button Button = null!;
    [Authored] public Animator animator = null!;
    [Authored] public Image BackgroundPlate = null!;
    [Authored] public UIRect TextBacking = null!;
    [Authored] public UIRect MountBacking = null!;
    [Authored] public UIRect IconParent = null!;
    [Authored] public Image Padlock = null!;
    [Authored] public Label TitleText = null!;
    [Authored] public Label ModeDescriptionText = null!;
    [Authored] public AudioClip? buttonUnlockClip;

    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;

    FillableSlotAvatarSprite? icon;
    string? shownPath;
    PointyFinger? finger;

    /// <param name="prize">The prize to show; null for the mode's own icon.</param>
    public void ShowPicture(IWeakAssetReference? prize, string defaultIcon)
    {
        string path = prize?.AbsoluteAssetPath ?? defaultIcon;
        // Showing the same picture again would make it blink.
        if (icon != null && path == shownPath) return;
        RemovePicture();
        icon = prize == null ? spriteFactory.Create(World.Resources.Load<Sprite>(defaultIcon), IconParent, sizeByMinWidthOrHeight: true)
            : spriteFactory.Create(prize, IconParent, sizeByMinWidthOrHeight: true);
        shownPath = path;
    }

    /// <param name="isRight">Whether the picture is on the right.</param>
    public void Arrange(bool isRight)
    {
        MountBacking.AnchoredPosition = new(isRight ? 749 : 14, MountBacking.AnchoredPosition.Y);
        Padlock.Rect.AnchoredPosition = new(isRight ? 889 : 154, -144);
        TextBacking.AnchoredPosition = new(isRight ? 118 : 292, TextBacking.AnchoredPosition.Y);
        TitleText.Align = ModeDescriptionText.Align = isRight ? TextAlign.Right : TextAlign.Left;
    }

    public void RemovePicture()
    {
        icon?.ReturnToPool();
        icon = null;
    }

    /// <summary>Points a finger at the button while the tutorial wants the player to go there.</summary>
    public void SetFingerVisible(bool isVisible)
    {
        if (isVisible == finger.IsAlive()) return;
        if (!isVisible)
        {
            PointyFinger.End(ref finger);
            return;
        }
        var canvas = Object.GetInParents<Canvas>()!;
        finger = pointyFingerFactory.Create(canvas.RenderCamera!, IconParent, canvas.SortingOrder + 1);
    }

    /// <summary>Sets the initial state without an animation.</summary>
    /// <param name="isBeaten">Whether nothing is left to win in this mode. If it is locked, it then shows a cup instead of a padlock.</param>
    public void SetInitialState(bool isLocked, bool isBeaten)
    {
        Padlock.Sprite = World.Resources.Load<Sprite>(isBeaten ? "kit/icons/trophy" : "kit/icons/lock");
        if (isBeaten) RemovePicture();
        animator.SetBool(IsLockedParameter, isLocked);
        animator.Play(isLocked ? LockedState : IdleState);
        Button.Interactable = !isLocked;
    }

    protected override void Destroyed() => SetFingerVisible(false);

    public void Unlock()
    {
        audioPlayer.PlayClip(buttonUnlockClip, CVXAudioClipType.Menu, volume: 1);
        animator.SetBool(IsLockedParameter, false);
        Button.Interactable = true;
    }
}
