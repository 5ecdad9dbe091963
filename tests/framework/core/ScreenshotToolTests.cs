/*
 * Presses K in two frames and checks that two numbered image files appear. The tool only places a
 * capture callback on the frame, so the test plays the window's part and hands it the pixels.
 */
using Kestra.Vantrel.Util;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class ScreenshotToolTests
{
    [Fact]
    public void The_K_key_saves_a_screenshot_under_the_next_free_number()
    {
        using var test = new TestWorld();
        var folder = Directory.CreateTempSubdirectory();
        var frame = new RenderFrame();
        test.World.Device = new(folder.FullName);
        test.Add<ScreenshotTool>();
        var input = new InputState();
        input.KeysPressed.Add(Key.K);
        for (int i = 0; i < 2; i++)
        {
            // The key stays in the pressed set, so the second frame asks for a capture again. By
            // then number 1 is taken and number 2 is used.
            test.World.Frame(.1, input, frame);
            // The window calls this when it has drawn the frame.
            frame.Capture!(new Screenshot(1, 1, [1, 2, 3, 255]));
        }

        Assert.True(File.Exists(GetScreenshotPath(1)));
        Assert.True(File.Exists(GetScreenshotPath(2)));
        folder.Delete(recursive: true);

        string GetScreenshotPath(int number) => Path.Combine(folder.FullName, "screenshots", $"Screenshot_{number}.png");
    }
}
