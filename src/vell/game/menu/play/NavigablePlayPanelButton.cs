using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>A mode in the play tab, with its picture on the left or on the right.</summary>
public sealed class NavigablePlayPanelButton : VantrelInitializableBehaviour
{
    internal const string IsLocked = "Locked", Closed = "PlayPanelButtonLocked", Idle = "PlayPanelButtonIdle";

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
    string? shown;
    PointyFinger? finger;

    /// <param name="prize">Null: the mode's own icon.</param>
    public void PutPicture(IWeakAssetReference? prize, string usual)
    {
        string wanted = prize?.AbsoluteAssetPath ?? usual;
        // Put anew, it would blink.
        if (icon != null && wanted == shown) return;
        RemovePicture();
        icon = prize == null ? spriteFactory.Create(World.Resources.Load<Sprite>(usual), IconParent, sizeByMinWidthOrHeight: true)
            : spriteFactory.Create(prize, IconParent, sizeByMinWidthOrHeight: true);
        shown = wanted;
    }

    /// <param name="isRight">The picture is on the right.</param>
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

    /// <summary>The tutorial wants the player to go here.</summary>
    public void Point(bool isWanted)
    {
        if (isWanted == finger.IsAlive()) return;
        if (!isWanted)
        {
            PointyFinger.End(ref finger);
            return;
        }
        var canvas = Object.GetInParents<Canvas>()!;
        finger = pointyFingerFactory.Create(canvas.RenderCamera!, IconParent, canvas.SortingOrder + 1);
    }

    /// <summary>As the tab finds it, without a show.</summary>
    /// <param name="isBeaten">Nothing is left to win there: a cup takes the padlock's place.</param>
    public void Begin(bool isLocked, bool isBeaten)
    {
        Padlock.Sprite = World.Resources.Load<Sprite>(isBeaten ? "kit/icons/trophy" : "kit/icons/lock");
        if (isBeaten) RemovePicture();
        animator.SetBool(IsLocked, isLocked);
        animator.Play(isLocked ? Closed : Idle);
        Button.Interactable = !isLocked;
    }

    protected override void Destroyed() => Point(false);

    public void Unlock()
    {
        audioPlayer.PlayClip(buttonUnlockClip, CVXAudioClipType.Menu, 1);
        animator.SetBool(IsLocked, false);
        Button.Interactable = true;
    }
}
