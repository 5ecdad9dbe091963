/*
 * Builds the strip of the map that the player scrolls: the node template, the dotted path line and
 * the figure of the traveller. AddNode makes the visible parts first, then the components that
 * refer to them, and last a child for each node state, holding the steps that run when the node
 * enters that state. Those steps drive the two state machines below through shared state and
 * parameter names. The world canvas, covering picture and camera settings are helpers that other
 * templates can use too.
 */
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

static class MapTemplates
{
    /// <summary>
    /// These names link the state machines to the steps in AddNode that set the parameter or name a
    /// state, so both sides must use the same constants.
    /// </summary>
    const string IsWaitingParameter = "Waits", RestingState = "Rests", BreathingState = "Breathes", IconRestingState = "Here", IconAppearingState = "Comes";

    /// <summary>
    /// The clips find their target by the name "Body", so that child of the node must keep it. A
    /// hop can interrupt any state and goes back to resting; if the parameter for waiting is still
    /// true, breathing then resumes from there. The hop squashes the body, lifts it by 46 units at
    /// .22 seconds and lands it at .34.
    /// </summary>
    static readonly StateMachine nodeStates = new StateMachine("Map node")
        .Trigger(NodeLook.HopTrigger).Bool(IsWaitingParameter)
        .State(RestingState, new Clip(1).Scale("Body", (0, 1)))
        .State(BreathingState, new Clip(1.8f, loops: true).Scale("Body", (0, new Vector2(1, 1)), (.9f, new Vector2(1.05f, 1.05f)), (1.8f, new Vector2(1, 1))))
        .State("Hops", new Clip(.45f)
            .Scale("Body", (0, new Vector2(1, 1)), (.08f, new Vector2(1.12f, .86f)), (.24f, new Vector2(.92f, 1.16f), Ease.Out), (.34f, new Vector2(1.12f, .88f), Ease.In), (.45f, new Vector2(1, 1)))
            .Move("Body", (0, 0), (.08f, 0), (.22f, new Vector2(0, 46), Ease.Out), (.34f, 0, Ease.In)))
        .FromAny("Hops", duration: 0, Condition.Triggered(NodeLook.HopTrigger))
        .Transition("Hops", RestingState, duration: 0, Condition.Played())
        .Transition(RestingState, BreathingState, duration: .2f, Condition.True(IsWaitingParameter))
        .Transition(BreathingState, RestingState, duration: .2f, Condition.False(IsWaitingParameter));

    /// <summary>For the icon beside a node.</summary>
    static readonly StateMachine iconStates = new StateMachine("Node post")
        .State(IconRestingState, new Clip(1).Scale("Picture", (0, 1)))
        .State(IconAppearingState, new Clip(.4f).Scale("Picture", (0, .01f), (.4f, 1, Ease.Back)))
        .Transition(IconAppearingState, IconRestingState, duration: 0, Condition.Played());

    /// <summary>The strip of nodes is placed in the world, because the player drags the camera that shows it.</summary>
    [Template(ProgressionMapArea.Template)]
    static void Area(TemplateNode root)
    {
        // Order 10 puts the strip in front of the globe's canvas, which has -10.
        var strip = AddWorldCanvas(root, Layers.Map, 10);
        var group = strip.Add<CanvasGroup>();
        var nodes = strip.Child("Nodes").Rect(Anchor.Center, 0, 0, 0, 0);
        var template = AddNode(nodes.Child("Node").Rect(Anchor.Center, 0, 0, 200, 200));
        var traveller = strip.Child("Traveller").Rect(Anchor.Center, 0, 0, 0, 0);
        traveller.Child("Shadow").Rect(Anchor.Center, 0, 2, 110, 30).Picture("kit/fx/shadow", keepsShape: false);
        // Ignores raycasts, so that the figure doesn't catch taps meant for the node it stands on.
        var figure = traveller.Child("Figure").Rect(Anchor.Center, 0, 0, 0, 0).Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.Scale, figure.RaycastTarget) = (root.Resources.Load<SkeletonData>("fighters/vell"), .42f, false));
        traveller.Add<MapTraveller>(vell => vell.figure = figure);
        root.Add<ProgressionMapArea>(area => (area.NodeLayout, area.canvasGroup, area.EncounterNodeTemplate) = (nodes.UIRect, group, template.Object));
    }

    /// <summary>
    /// Scales the canvas by 1 / 150, so that everything below it can be laid out in canvas units:
    /// two nodes 238 units apart are about 1.59 world units apart. The root has no size, so
    /// children are placed around its centre. Returns the same node, for chaining.
    /// </summary>
    internal static TemplateNode AddWorldCanvas(TemplateNode root, int layer, int order)
    {
        root.Layer(layer).Rect(Anchor.Center, 0, 0, 0, 0);
        root.Transform.LocalScale = new(1 / MapPath.CanvasUnitsPerWorldUnit);
        root.Add<Canvas>(canvas => (canvas.Mode, canvas.SortingOrder) = (CanvasMode.World, order));
        return root;
    }

    static VellNodeViewEncounter AddNode(TemplateNode root)
    {
        var line = AddPathLine(root.Child("Line").Rect(Anchor.Center, 0, 0, 0, 0));
        // A child of the root and not of the body, so it keeps its size while the body breathes or
        // hops.
        var glow = root.Child("Glow", active: false).Rect(Anchor.Center, 0, 0, 400, 400);
        glow.Picture("kit/fx/glow_amber");
        glow.Add<Pulse>();
        var body = root.Child("Body").Fill();
        var face = body.Child("Face").Rect(Anchor.Center, 0, 0, 200, 200).Picture("kit/nodes/canyon_locked");
        // The face is what receives taps on the node; the portrait above it and the finger let
        // them through.
        face.RaycastTarget = true;
        var ring = body.Child("Ring", active: false).Rect(Anchor.Center, 0, 0, 236, 236);
        ring.Picture("kit/nodes/selected_ring");
        // A corner radius of 56 is half of the side of 112, which makes the portrait a circle.
        var portrait = body.Child("Ruler", active: false).Rect(Anchor.Center, 0, 8, 112, 112).Add<RawImage>(image => (image.CornerRadius, image.RaycastTarget) = (56, false));
        var hat = body.Child("Hat", active: false).Rect(Anchor.Center, 0, 108, 104, 104);
        hat.Picture("kit/icons/hat");
        var number = body.Child("Number").Rect(Anchor.Center, 0, 8, 130, 80).Text("", TextStyles.Display(56));
        var reward = body.Child("Prize", active: false).Rect(Anchor.TopRight, 34, 30, 96, 96);
        reward.Picture("kit/frames/queue_slot");
        // Margins of 14 leave a square of 68 units within the slot of 96.
        var prize = reward.Child("Picture").Fill(14, 14, 14, 14);
        // With a rate of 0 nothing is emitted continuously. The sparks come as a burst when a step
        // of the unlocked or completed state plays them.
        var sparkles = root.Child("Sparks").Rect(Anchor.Center, 0, 0, 0, 0).Sparkles(rate: 0, burst: 16, speed: 520);
        var hand = root.Child("Finger", active: false).Rect(Anchor.Center, 84, -74, 170, 170);
        hand.Picture("kit/fx/pointer_finger");
        hand.Add<Bob>(bob => (bob.Height, bob.Seconds) = (26, .9f));
        // Lets taps pass through the finger, which overlaps the node it points at.
        var finger = hand.Add<CanvasGroup>(group => group.BlocksRaycasts = false);

        var focus = root.Child("Focus", active: false).Rect(Anchor.Center, 0, 0, 0, 0);
        var viewRect = focus.Child("View").Rect(Anchor.Center, 0, 0, ScreenInfo.CanvasWidth * .94f, 1).UIRect;
        var handle = focus.Add<FocusCameraHandle>(handle => (handle.cameraConfig, handle.viewRect, handle.priority) = (LoadCameraMotion(root), viewRect, 10));

        // Sits on the root, because the clips look for "Body" below the animator's own object.
        var animator = root.Add<Animator>(animator => animator.Machine = nodeStates);
        var view = root.Add<VellNodeViewEncounter>(view =>
        {
            (view.focusCameraHandle, view.forwardLine, view.nodeInfo) = (handle, line, number);
            (view.rewardComp, view.rewardSpriteArea, view.pointyFinger) = (reward.Object, prize.UIRect, finger);
        });
        // Comes after the view and the animator, since it keeps references to both.
        var look = root.Add<NodeLook>(look =>
        {
            (look.view, look.face, look.portrait, look.animator) = (view, face, portrait, animator);
            (look.glow, look.ring, look.hat) = (glow.Object, ring.Object, hat.Object);
        });
        // The icon beside a node: a letter that the messenger Vell has to deliver, and a cup of tea after the battle.
        var iconNode = root.Child("Post", active: false).Rect(Anchor.BottomLeft, -26, -16, 104, 104);
        // Must be called "Picture", the name that the clips of the icon's state machine scale. The
        // letter is a starting value; ShowIcon sets the sprite again for each state that shows an
        // icon.
        var picture = iconNode.Child("Picture").Fill().Picture("kit/icons/letter");
        var iconAnimator = iconNode.Add<Animator>(animator => animator.Machine = iconStates);

        // The steps that show each change of the node. Those with the highest priority run first, those with the same priority together.
        var locked = AddState(WorldMapNodeState.Locked);
        SetBreathing(locked, isWaiting: false);
        HideIcon(locked);
        var unlocked = AddState(WorldMapNodeState.UnlockedUnvisited, "audio/effects/node_unlocked", sparkles);
        // Vell runs while the map scrolls to the node.
        unlocked.Add<OnActionQueueTravellerWalks>(step => step.priority = VellNodeView.FocusPriority);
        SetBreathing(unlocked, isWaiting: true);
        ShowIcon(unlocked, "kit/icons/letter");
        unlocked.Add<OnActionQueueEncounterUnlockedDialogue>(step => step.priority = 5);
        // The lowest priority of this state: a restart any earlier would cut off the steps still
        // waiting, such as the dialogue at 5.
        unlocked.Add<OnActionQueueRestartGameIfNodeRequestRestartGameOnUnlockedUnvisited>(step => step.priority = 1);
        var visited = AddState(WorldMapNodeState.UnlockedVisited);
        SetBreathing(visited, isWaiting: true);
        // The letter shown on unlocking stays beside the node until this state hides it.
        HideIcon(visited);
        var complete = AddState(WorldMapNodeState.Complete, "audio/effects/node_beaten", sparkles);
        SetBreathing(complete, isWaiting: false);
        ShowIcon(complete, "kit/icons/tea");
        // Shows the cup for a moment before the map scrolls on or the beacon draws all attention.
        complete.Add<OnActionQueueDelay>(step => (step.priority, step.delayInSeconds) = (10, .75f));
        // At 5 it waits for the steps at 10, among them the pause of .75 seconds. The age gate at
        // 1 follows.
        complete.Add<OnActionQueueLightBeacon>(step => step.priority = 5);
        complete.Add<OnActionQueueAgeGateIfNodeRequestAgeGateOnUnlockedComplete>(step => step.priority = 1);
        return view;

        // Sets the parameter and names the state that the animator should end in: true leads to
        // breathing, false to resting. The two must match, because the parameter is what moves the
        // machine between them.
        void SetBreathing(TemplateNode state, bool isWaiting) => state.Add<OnActionQueueAnimatorBool>(step =>
            (step.priority, step.animator, step.boolName, step.setTo, step.endState) = (10, animator, IsWaitingParameter, isWaiting, isWaiting ? BreathingState : RestingState));

        // Runs at 8, after the new look and the animation at 10.
        void HideIcon(TemplateNode state) => state.Add<OnActionQueueToggleObject>(step => (step.priority, step.target, step.active) = (8, iconNode.Object, false));

        // The three steps share a priority and so run together: the sprite is set, the icon is
        // switched on and it grows from .01 to full size in .4 seconds. One picture serves both
        // the letter and the tea.
        void ShowIcon(TemplateNode state, string icon)
        {
            state.Add<OnActionQueueNodeViewSpriteChange>(step => (step.priority, step.imageToChange, step.destinationSprite) = (10, picture, root.Resources.Load<Sprite>(icon)));
            state.Add<OnActionQueueToggleObject>(step => (step.priority, step.target, step.active) = (10, iconNode.Object, true));
            state.Add<OnActionQueueAnimatorPlay>(step => (step.priority, step.animator, step.startStateAnimated, step.endState) = (10, iconAnimator, IconAppearingState, IconRestingState));
        }

        // Adds a child named after the state, with a dispatcher for it and the step that changes
        // the look. Sound and particles are optional: the locked state gets neither, the completed
        // one both. The caller adds further steps to the returned node.
        TemplateNode AddState(WorldMapNodeState state, string? sound = null, UIParticles? particles = null)
        {
            var stateNode = root.Child(state.ToString());
            stateNode.Add<OnNodeStateChangeDispatcher>(dispatcher => dispatcher.State = state);
            stateNode.Add<OnActionQueueNodeLook>(step => (step.priority, step.state, step.look) = (10, state, look));
            if (particles != null)
                stateNode.Add<OnActionQueueParticleSystemPlay>(step => (step.priority, step.particles, step.secondsBeforeFinish) = (10, particles, .5f));
            if (sound != null)
                stateNode.Add<OnActionQueueAudioClipPlay>(step => (step.priority, step.audioClip) = (10, root.Resources.Load<AudioClip>(sound)));
            return stateNode;
        }
    }

    static PathLine AddPathLine(TemplateNode line)
    {
        // Creates as many dots as PathLine allows, so that the pool and its limit come from the
        // same constant.
        var dots = new Image[PathLine.MaxDots];
        for (int i = 0; i < dots.Length; i++) dots[i] = line.Child("Dot").Rect(Anchor.Center, 0, 0, 38, 38).Picture("kit/nodes/canyon_path_dot_locked");
        return line.Add<PathLine>(path => path.dots = dots);
    }

    internal static Image AddCoveringPicture(TemplateNode layer, string picture)
    {
        var image = layer.Fill().Picture(picture, keepsShape: false);
        // The ratio is taken once, from the picture given here. MapBackdrop.Show later changes
        // sprites without setting it, so a replacement needs the same proportions to appear
        // undistorted. Covering means overlapping: a ratio of 1.5 in a square parent of 1000 gives
        // 1500 by 1000.
        layer.Add<AspectFitter>(fitter => (fitter.Mode, fitter.Ratio) = (AspectMode.CoverParent, image.PreferredSize.X / image.PreferredSize.Y));
        return image;
    }

    /// <summary>
    /// The node only gives access to the resources; nothing is added to it.
    /// </summary>
    internal static MapCameraMotion LoadCameraMotion(TemplateNode node) => node.Resources.Load<MapCameraMotion>("ScriptableObjects/PlayWorldMap/CameraMotion");
}
