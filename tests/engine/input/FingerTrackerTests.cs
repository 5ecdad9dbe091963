/*
 * Checks how finger events, which can come at any moment, are turned into one list of touches for
 * each frame. The tests report Down, Move and Up, and then call NextFrame, which fills the shared
 * list and describes it as text such as "0 Began 1". Each call stands for one frame and uses up
 * events, so the number and order of the calls matter.
 */
namespace Vell.Engine.Tests;

public class FingerTrackerTests
{
    readonly FingerTracker fingers = new();
    readonly List<Touch> touches = [];

    /// <summary>Returns the touches of the next frame: for each its ID, phase and x coordinate.</summary>
    string NextFrame()
    {
        // The same list is passed each time, so Fill has to remove the touches of the frame
        // before.
        fingers.Fill(touches);
        return string.Join(", ", touches.Select(touch => $"{touch.Id} {touch.Phase} {touch.Position.X}"));
    }

    [Fact]
    public void Several_taps_between_two_frames_are_all_delivered_one_after_the_other()
    {
        for (int i = 1; i <= 2; i++)
        {
            fingers.Down(FingerTracker.Mouse, new(i, 0));
            fingers.Up(FingerTracker.Mouse, new(i, 0));
        }

        // A touch has one phase in each frame, so two taps take four frames, and the later events
        // wait for their turn. The calls in the array run from left to right, in the order of the
        // frames.
        Assert.Equal(["0 Began 1", "0 Ended 1", "0 Began 2", "0 Ended 2", ""], new[] { NextFrame(), NextFrame(), NextFrame(), NextFrame(), NextFrame() });
    }

    [Fact]
    public void A_drag_between_two_frames_begins_where_the_finger_came_down()
    {
        fingers.Down(FingerTracker.Mouse, new(1, 0));
        fingers.Move(FingerTracker.Mouse, new(5, 0));
        fingers.Up(FingerTracker.Mouse, new(9, 0));

        // The move to 5 isn't delivered on its own: the touch goes from its beginning at 1
        // straight to its end at 9.
        Assert.Equal(["0 Began 1", "0 Ended 9", ""], new[] { NextFrame(), NextFrame(), NextFrame() });

        // A touch whose end was lost is cancelled where it was, not where the next touch begins.
        fingers.Down(FingerTracker.Mouse, new(1, 0));
        // A second Down without an Up between them, as if the system had not reported the end.
        fingers.Down(FingerTracker.Mouse, new(9, 0));
        Assert.Equal(["0 Began 1", "0 Canceled 1", "0 Began 9"], new[] { NextFrame(), NextFrame(), NextFrame() });
    }

    [Fact]
    public void Fingers_keep_their_IDs_and_free_IDs_are_reused()
    {
        fingers.Down(70, new(1, 0));
        fingers.Down(80, new(2, 0));
        Assert.Equal("0 Began 1, 1 Began 2", NextFrame());

        fingers.Move(80, new(3, 0));
        fingers.Up(70, new(1, 0));
        Assert.Equal("0 Ended 1, 1 Moved 3", NextFrame());

        fingers.Down(90, new(4, 0));
        // Finger 70 has freed ID 0, which finger 90 now gets, while finger 80 keeps its 1. The
        // list is ordered by the age of the touches, not by ID.
        Assert.Equal("1 Stationary 3, 0 Began 4", NextFrame());

        fingers.CancelAll();
        Assert.Equal("1 Canceled 3, 0 Canceled 4", NextFrame());
    }
}
