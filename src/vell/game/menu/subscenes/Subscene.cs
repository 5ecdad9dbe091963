namespace Vell.Game.Menu;

/// <summary>A small set of its own that only its camera sees; a <see cref="SubsceneImage"/> shows it in a screen.</summary>
public sealed class Subscene : Component
{
    [Authored] public Camera Camera = null!;

    /// <summary>The box in which everything stands.</summary>
    [Authored] public Vector3 Center;
    [Authored] public Vector3 Size = Vector3.One;

    /// <summary>What the camera drew hides what lies behind the picture, however transparent it is.</summary>
    [Authored] public bool TreatAsOpaque;

    [Inject] readonly SubsceneManager subsceneManager = null!;

    /// <summary>Null: nobody looks.</summary>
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
