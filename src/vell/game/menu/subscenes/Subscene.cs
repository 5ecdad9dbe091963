namespace Vell.Game.Menu;

/// <summary>A small scene that only its own camera sees. A <see cref="SubsceneImage"/> shows it on a screen.</summary>
public sealed class Subscene : Component
{
    [Authored] public Camera Camera = null!;

    /// <summary>The centre and size of a box that encloses the whole subscene.</summary>
    [Authored] public Vector3 Center;
    [Authored] public Vector3 Size = Vector3.One;

    /// <summary>Whether the camera's picture hides what lies behind it, even where it is transparent.</summary>
    [Authored] public bool TreatAsOpaque;

    [Inject] readonly SubsceneManager subsceneManager = null!;

    /// <summary>Renders the subscene into the texture. Null turns its camera off.</summary>
    public void Show(RenderTexture? texture)
    {
        Camera.Target = texture;
        Camera.Object.SetActive(texture != null);
    }

    protected override void Created()
    {
        Camera.FarClip = Size.Length();
        Camera.Background ??= Color.Clear;
        Show(null);
    }

    protected override void Activated() => subsceneManager.Add(this);
    protected override void Deactivated() => subsceneManager.Remove(this);
}
