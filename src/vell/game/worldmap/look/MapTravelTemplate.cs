/*
 * Builds the objects of the flight and the state machine that moves them. Build creates the
 * pictures, planets, rider and sign, and hands MapTravel the ones that it changes for each flight.
 * CreateStates chains four states, and Pose gives the first three their share of one continuous
 * movement. The clips find their targets by name, so "Old", "New", "Rider" and "Streaks" must be
 * spelled alike in Pose and Build.
 */
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

static class MapTravelTemplate
{
    static StateMachine CreateStates(WorldMapSettingsScriptable settings)
    {
        // The warp time counts twice, for take-off and landing. With .5 and 2 seconds, for
        // example, the overlay would be visible for .5 + 2 + .5 = 3 seconds. Each state starts
        // with the alpha and the pose at which the one before it ended; change such a pair of
        // values together, or the picture jumps.
        var (warpTime, flightTime) = (settings.WarpEffectSeconds, settings.PlanetTransitionInSeconds);
        // The keys of clips are (seconds, value). The path "" is the animated object itself.
        return new StateMachine("Flight to another planet")
            .State("TakesOff", new Clip(warpTime).Fade("", (0, 0), (warpTime, 1)).Pose(0, .1f))
            .State(MapTravel.FlyingState, new Clip(flightTime).Fade("", (0, 1)).Pose(.1f, .9f))
            .State(MapTravel.LandingState, new Clip(warpTime).Fade("", (0, 1), (warpTime, 0)).Pose(.9f, 1.15f))
            .State(MapTravel.LandedState, new Clip(1).Fade("", (0, 0)))
            .Transition("TakesOff", MapTravel.FlyingState, duration: 0, Condition.Played())
            .Transition(MapTravel.FlyingState, MapTravel.LandingState, duration: 0, Condition.Played())
            .Transition(MapTravel.LandingState, MapTravel.LandedState, duration: 0, Condition.Played());
    }

    /// <summary>Animates a part of the flight: the old planet sinks away, the new one comes closer, and the messenger Vell flies between them.</summary>
    /// <param name="from">Where the part begins: 0 is the start of the flight, 1 its destination.</param>
    static Clip Pose(this Clip clip, float from, float to)
    {
        // Each key depends only on the progress, so the end of one part equals the start of the
        // next: at .1, "Old" is at (-30, -26) with scale 1.17 in both. The landing runs on to
        // 1.15, which takes "New" past its goal to (-39, -28.5) and scale 1.2125.
        float end = clip.Length;
        return clip
            .Move("Old", (0, new Vector2(-300, -260) * from), (end, new Vector2(-300, -260) * to, Ease.Linear))
            .Scale("Old", (0, 1.2f - .3f * from), (end, 1.2f - .3f * to, Ease.Linear))
            .Move("New", (0, new Vector2(260, 190) * (1 - from)), (end, new Vector2(260, 190) * (1 - to), Ease.Linear))
            .Scale("New", (0, .35f + .75f * from), (end, .35f + .75f * to, Ease.Linear))
            .Move("Rider", (0, new Vector2(330, 260) * (from - .5f)), (end, new Vector2(330, 260) * (to - .5f), Ease.Linear))
            .Scale("Streaks", (0, 1 + .35f * from), (end, 1 + .35f * to, Ease.Linear));
    }

    [Template(MapTravel.Template)]
    static void Build(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Flights);
        // Starts invisible like the first key of take-off, so nothing shows before the animator
        // runs.
        node.Add<CanvasGroup>(group => group.Alpha = 0);
        node.Add<TouchArea>();
        node.Add<GameHUDConfig>(hud => (hud.Priority, hud.IsVisible) = (2, false));
        // The canyon pictures of the sky, nebula, planets and beacons are only initial ones, which
        // Fly replaces. Stars and streaks stay the same for each flight.
        var sky = MapTemplates.AddCoveringPicture(node.Child("Sky"), "kit/backgrounds/space_canyon_0_sky");
        var nebula = MapTemplates.AddCoveringPicture(node.Child("Nebula"), "kit/backgrounds/space_canyon_1_nebula");
        MapTemplates.AddCoveringPicture(node.Child("Stars"), "kit/backgrounds/map_2_stars_far");
        MapTemplates.AddCoveringPicture(node.Child("Streaks"), "kit/planets/travel_streaks").Material = Material.Additive;
        var warp = AddWarpEffect(node.Child("Warp").Rect(Anchor.Center, 260, 500, 0, 0));
        // The scale sets the size of the picture, apart from the scale that the clips animate: the
        // old planet measures 1375 x 1550 units, the new one 682 x 768.8.
        var (oldPlanet, oldBeacon) = AddPlanet("Old", 60, 2330, scale: 1.25f, turn: 24);
        var (newPlanet, newBeacon) = AddPlanet("New", 700, 600, scale: .62f, turn: -9);

        // Carries both the plane and the figure, so that one clip moves them together. Its keys
        // run from (-165, -130) at the start through zero halfway to (165, 130) at the
        // destination.
        var rider = node.Child("Rider").At(500, 1360, 0, 0);
        var plane = rider.Child("Plane").Rect(Anchor.Center, 30, 0, 720, 420);
        plane.Picture("kit/planets/letter_plane");
        plane.Transform.LocalEulerAngles = new(0, 0, 17);
        var vell = rider.Child("Vell").Rect(Anchor.Center, -30, 4, 0, 0);
        vell.Add<SkeletonGraphic>(figure => (figure.Data, figure.Scale) = (node.Resources.Load<SkeletonData>("fighters/vell"), .92f));
        rider.Add<Bob>(bob => (bob.Height, bob.Seconds) = (26, 1.1f));

        var stop = node.Child("Stop").At(182, 1840, 760, 190).Panel();
        stop.Child("Word").Strip(Anchor.Top, 60, -20, 30, 30).Text(UIText.Menu("panel_progressionmap_next"), TextStyles.Label with { Size = 42 });
        // Stays empty until Fly sets the name, and also if the destination has no environment.
        var name = stop.Child("Name").Strip(Anchor.Bottom, 100, 18, 40, 40).Text("", TextStyles.Display(74) with { Fill = TextStyles.TitleGold });
        name.UpperCase = true;
        // The lengths of the clips are fixed here, whereas Fly reads the settings for the warp
        // effect at the start of each flight. Both must see the same values to stay in step.
        var animator = node.Add<Animator>(
            animator => animator.Machine = CreateStates(node.Resources.Load<WorldMapSettingsScriptable>(WorldMapSettingsScriptable.Path)));
        node.Add<MapTravel>(travel =>
        {
            (travel.animator, travel.sky, travel.nebula, travel.destinationName, travel.effects) = (animator, sky, nebula, name, warp);
            (travel.oldPlanet, travel.oldBeacon, travel.newPlanet, travel.newBeacon) = (oldPlanet, oldBeacon, newPlanet, newBeacon);
        });

        static WorldMapCameraTravelEffects AddWarpEffect(TemplateNode parent)
        {
            var stars = parent.Child("Stars").Rect(Anchor.Center, 0, 0, 0, 0).Add<UIParticles>(stars => stars.Style = new()
            {
                Sprite = parent.Sprite("kit/fx/sparkle"),
                Material = Material.Additive,
                Rate = 70,
                Burst = 30,
                Lifetime = (.5f, .9f),
                Speed = (1300, 2400),
                Size = (22, 60),
                Growth = (.2f, 1.4f),
                Area = new(160),
                IsRound = true,
                IsRadial = true,
                FadeFrom = .6f,
                InWorldSpace = false,
            });
            return parent.Add<WorldMapCameraTravelEffects>(effects => effects.particlesWarpEffect = stars);
        }

        (Image Globe, Image Beacon) AddPlanet(string part, float x, float y, float scale, float turn)
        {
            var container = node.Child(part).At(x, y, 0, 0);
            // The centre of the globe is 100 units below the centre of its picture.
            var globe = container.Child("Globe").Rect(Anchor.Center, 0, 0, 1100 * scale, 1240 * scale);
            // The globe's centre is 720 of 1240 units below the top, which is a pivot of about .42
            // from the bottom. As a fraction it holds for any scale, and the globe turns around
            // its own centre.
            globe.UIRect.Pivot = new(.5f, 1 - 720f / 1240);
            // Puts the new pivot on the container's origin, so that the clips also scale the
            // planet around the centre of its globe.
            globe.UIRect.AnchoredPosition = default;
            globe.Transform.LocalEulerAngles = new(0, 0, turn);
            return (globe.Child("Planet").Fill().Picture("kit/planets/canyon"), globe.Child("Beacon").Fill().Picture("kit/planets/canyon_beacon"));
        }
    }
}
