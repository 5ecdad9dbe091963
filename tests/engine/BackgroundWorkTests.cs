using Vell.Engine.Testing;

namespace Vell.Engine.Tests;

public class BackgroundWorkTests
{
    [Fact]
    public void A_stepped_world_waits_for_outside_work_and_gets_it_back_in_the_order_of_its_beginning()
    {
        using var test = new TestWorld();
        var ended = new List<string>();
        Follow("slow", 60);
        Follow("quick", 0);
        Assert.Empty(ended);

        test.Step();

        Assert.Equal(["slow", "quick failed"], ended);

        async void Follow(string name, int milliseconds)
        {
            try
            {
                await test.World.RunInBackground(async () =>
                {
                    await Task.Delay(milliseconds);
                    return milliseconds > 0 ? milliseconds : throw new IOException();
                });
                ended.Add(name);
            }
            catch (IOException)
            {
                ended.Add(name + " failed");
            }
        }
    }
}
