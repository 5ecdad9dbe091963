using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>The arrows at one end of the path. They show how far the player has pulled towards the next planet, or that the way there is locked.</summary>
public sealed class GRBWorldMapAdvanceZoneIndicator : VantrelInitializableBehaviour
{
    const float kFadeTime = .2f;

    [Authored] internal CanvasGroup canvasGroup = null!;
    [Authored] internal GRBWorldMapAdvanceZoneArrow[] arrows = [];
    [Authored] internal SceneObject lockImage = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly WorldMapSettingsScriptable worldMapSettings = null!;

    JTween? tweenFade;
    int previouslyActivatedIndex = -1;

    public bool IsVisible { get; private set; }
    public bool IsLocked { get; private set; } = true;

    /// <summary>Whether the way is open and the pixel is on its arrows.</summary>
    public bool IsOpenAt(Vector2 pixel) =>
        IsVisible && !IsLocked && Object.GetInParents<Canvas>()!.RenderCamera is { } camera && ((UIRect)Transform).LocalPoint(pixel, camera) is { } point
        && ((UIRect)Transform).Rect.Contains(point);

    public void SetVisible(bool visible)
    {
        Initialize();
        if (visible != IsVisible) PlayFadeAnim(visible);
        IsVisible = visible;
    }

    public void PlayFadeAnim(bool fadeIn)
    {
        tweenFade.IfAlive()?.Destroy();
        tweenFade = Object.Add<JTween>();
        float alpha = canvasGroup.Alpha;
        tweenFade.EaseTo(new TweenableCanvasGroupAlpha(canvasGroup, fadeIn ? 1 : 0), kFadeTime * (fadeIn ? 1 - alpha : alpha));
    }

    public void SetLocked(bool locked)
    {
        if (locked == IsLocked) return;
        lockImage.SetActive(locked);
        IsLocked = locked;
        if (locked) SetActivationPercent(0);
    }

    /// <summary>Fills the arrows one after the other. Each one makes a sound when it is full.</summary>
    /// <param name="t">Between 0 and 1.</param>
    public void SetActivationPercent(float t)
    {
        Initialize();
        for (int i = 0; i < arrows.Length; i++)
        {
            float fillFraction = IsLocked ? 0 : Math.Clamp(t * arrows.Length - i, 0, 1);
            arrows[i].SetActivationPercent(fillFraction);
            if (fillFraction >= 1 && previouslyActivatedIndex < i)
            {
                audioPlayer.PlayClip(SoundOf(i), CVXAudioClipType.Menu, volume: 1);
                previouslyActivatedIndex = i;
            }
            else if (fillFraction < 1 && previouslyActivatedIndex >= i) previouslyActivatedIndex = i - 1;
        }
    }

    protected override void Initialized() => canvasGroup.Alpha = 0;

    AudioClip? SoundOf(int arrow) => arrow switch
    {
        0 => worldMapSettings.SoundTransitionArrow1,
        1 => worldMapSettings.SoundTransitionArrow2,
        2 => worldMapSettings.SoundTransitionArrow3,
        _ => null,
    };
}
