/*
 * Builds the object tree behind the map and hands its parts to MapBackdrop. The sky, with its
 * stars, neighbouring planets and lights, has one canvas; the globe has another, placed in the
 * world. The planet, beacon and sky pictures named here are starting values that MapBackdrop.Show
 * replaces for a zone, while its LateFrame turns the globe and shifts the neighbours.
 */
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

static class MapBackdropTemplate
{
    [Template(MapBackdrop.Template)]
    static void Backdrop(TemplateNode root)
    {
        var sky = root.Child("Sky").Layer(Layers.Space).Fill();
        sky.Add<Canvas>(canvas => (canvas.SortingLayer, canvas.SortingOrder) = (SortingLayers.Background, -20));
        var skyImage = MapTemplates.AddCoveringPicture(sky.Child("Ground"), "kit/backgrounds/space_canyon_0_sky");
        var holder = sky.Child("Background").Fill();
        // Covers the holder rather than the screen: MapBackdrop sets the holder's anchors for each
        // zone, and the nebula follows.
        var nebula = MapTemplates.AddCoveringPicture(holder.Child("Nebula"), "kit/backgrounds/space_canyon_1_nebula");
        AddDriftingStars("map_2_stars_far", speed: .06f);
        AddDriftingStars("map_3_stars_near", speed: .14f);

        var neighbours = sky.Child("Neighbours").Fill();
        var next = neighbours.Child("Next").At(893, 425, 230, 230).Picture("kit/planets/lagoon_small");
        var previous = neighbours.Child("Previous").At(47, 1015, 150, 150).Picture("kit/planets/canyon_small");
        next.Object.Add<SimplePlanetRotator>(rotator => rotator.rotationSpeed = -1.5f);
        previous.Object.Add<SimplePlanetRotator>(rotator => rotator.rotationSpeed = 2.5f);
        (next.Color, previous.Color) = (Color.FromHex("#B4ACDC"), Color.FromHex("#7C74B4"));
        var lights = sky.Child("Lights", active: false).Fill();
        foreach (var (x, turn, period) in (ReadOnlySpan<(float, float, float)>)[(120, 16, 5), (930, -16, 6.2f), (560, -4, 7.3f)])
        {
            var lamp = lights.Child("Lamp").At(x, 1720, 0, 0);
            // Turns the lamp, a point without size, so that its beam swings about that point.
            lamp.Transform.LocalEulerAngles = new(0, 0, turn);
            var beam = lamp.Child("Beam").Rect(Anchor.Bottom, 0, 0, 380, 1180).Picture("kit/fx/spotlight");
            (beam.Material, beam.Color) = (Material.Additive, Color.White.WithAlpha(.55f));
            lamp.Add<Sway>(sway => sway.Seconds = period);
        }

        // The vertical centre of the globe within its picture.
        const float Middle = 1 - 720f / 1240;
        var world = MapTemplates.AddWorldCanvas(root.Child("World"), Layers.Space, -10);
        var globe = world.Child("Globe").Rect(Anchor.Center, 0, 0, 1100, 1240);
        // The globe turns about its pivot, which must therefore lie on the planet's centre, about
        // .42 of the height from the bottom. Otherwise the planet would wobble.
        globe.UIRect.Pivot = new(.5f, Middle);
        // At the scale of 1.42 the picture reaches 720 * 1.42, about 1022 units, above its pivot,
        // so its top lies about 152 units below the middle of the canvas.
        globe.UIRect.AnchoredPosition = new(0, -1174);
        globe.Transform.LocalScale = new(1.42f);
        var planet = globe.Child("Planet").Fill().Picture("kit/planets/canyon");
        var beacon = globe.Child("Beacon").Fill().Picture("kit/planets/canyon_beacon");
        var beaconLit = globe.Child("BeaconLit").Fill().Picture("kit/planets/canyon_beacon_lit");
        root.Add<MapBackdrop>(backdrop =>
        {
            (backdrop.skyCanvas, backdrop.planetCanvas) = (sky.Object.Get<Canvas>()!, world.Object.Get<Canvas>()!);
            (backdrop.sky, backdrop.nebula, backdrop.globe, backdrop.circusLights) = (skyImage, nebula, globe.UIRect, lights.Object);
            (backdrop.neighbours, backdrop.nextWorld, backdrop.previousWorld) = (neighbours.UIRect, next, previous);
            (backdrop.backgroundHolder, backdrop.planet, backdrop.beacon, backdrop.beaconLit) = (holder.UIRect, planet, beacon, beaconLit);
        });

        void AddDriftingStars(string layer, float speed)
        {
            var stars = sky.Child(layer).Fill();
            // Three copies side by side, because the layer moves by up to a screen's width.
            for (int i = -1; i <= 1; i++)
                stars.Child("Tile").Fill(i * ScreenInfo.CanvasWidth, 0, -i * ScreenInfo.CanvasWidth, 0).Picture("kit/backgrounds/" + layer, keepsShape: false);
            // With the camera at 10 world units, .06 gives 10 * 150 * .06 = 90 canvas units and
            // .14 gives 210, so the near stars pass faster.
            stars.Add<MapParallax>(parallax => parallax.speed = speed);
        }
    }
}
