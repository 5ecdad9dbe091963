namespace Kestra.Vantrel.Util;

/// <summary>For development: the K key stores a picture of the screen with the game's data, under the next free number.</summary>
public class ScreenshotTool : Component
{
    string? wanted;

    protected override void Activated() => World.OnRender += Capture;
    protected override void Deactivated() => World.OnRender -= Capture;

    protected override void Frame()
    {
        if (!World.Input.KeysPressed.Contains(Key.K)) return;
        string folder = $"{World.Device.DataFolder}/screenshots";
        Directory.CreateDirectory(folder);
        int number = 1;
        while (File.Exists($"{folder}/Screenshot_{number}.png")) number++;
        wanted = $"{folder}/Screenshot_{number}.png";
        World.Log.Write($"Saving screenshot to {wanted} ...");
    }

    void Capture(RenderFrame frame)
    {
        if (wanted is not { } path) return;
        wanted = null;
        frame.Capture += picture => picture.Save(path);
    }
}
