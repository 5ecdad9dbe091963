/*
 * Saves a picture in two steps. On a press of K, Frame picks a free path and leaves it in
 * requestedPath; Capture, subscribed to World.OnRender only while the component is active,
 * attaches the save to the next frame it receives.
 */
namespace Kestra.Vantrel.Util;

/// <summary>For development: the K key saves a screenshot to the game's data folder, under the next free number.</summary>
public class ScreenshotTool : Component
{
    string? requestedPath;

    protected override void Activated() => World.OnRender += Capture;
    protected override void Deactivated() => World.OnRender -= Capture;

    protected override void Frame()
    {
        if (!World.Input.KeysPressed.Contains(Key.K)) return;
        string folder = $"{World.Device.DataFolder}/screenshots";
        Directory.CreateDirectory(folder);
        int number = 1;
        while (File.Exists($"{folder}/Screenshot_{number}.png")) number++;
        requestedPath = $"{folder}/Screenshot_{number}.png";
        World.Log.Write($"Saving screenshot to {requestedPath} ...");
    }

    void Capture(RenderFrame frame)
    {
        if (requestedPath is not { } path) return;
        // Cleared before the frame is captured, so one key press saves one picture.
        requestedPath = null;
        frame.Capture += picture => picture.Save(path);
    }
}
