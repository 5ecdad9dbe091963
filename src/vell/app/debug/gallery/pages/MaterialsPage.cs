/*
 * Shows nine materials in a grid of three by three, each on the same star picture. Build goes
 * through a table of name, material and parameter, and adds a Wave to the pictures whose parameter
 * isn't empty. Wave then writes a changing value to that parameter of its image's material.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Every effect that a material can have, animated.</summary>
sealed class MaterialsPage : GalleryPage
{
    public override string Name => "Materials";

    public override void Build(TemplateNode page)
    {
        // The parameter is the one that is animated, or empty.
        (string Name, Material Material, string Parameter)[] materials =
        [
            ("Plain", Material.Default, ""),
            ("Additive", Material.Additive, ""),
            ("Multiply", new("Multiply", Shader.Plain, BlendMode.Multiply), ""),
            ("Tint", CreateMaterial(Shaders.Tint, "Add", new Color(0, .6f, 1, .5f)), ""),
            ("Greyscale", new("Greyscale", Shaders.Greyscale), "Amount"),
            ("Dissolve", new("Dissolve", Shaders.Dissolve), "Amount"),
            ("Glow", new("Glow", Shaders.Glow), "Strength"),
            ("Flash", new("Flash", Shaders.Flash), "Amount"),
            ("Inverted mask", new("Inverted mask", Shaders.InvertedMask), ""),
        ];
        for (int i = 0; i < materials.Length; i++)
        {
            var (name, material, parameter) = materials[i];
            // Column is i % 3 and row is i / 3. Material 4 gets x = 42 + 352 = 394 and y = 210 +
            // 646 = 856.
            var cell = page.Child(name).StretchingArea(42 + i % 3 * 352, 210 + i / 3 * 646, 337, 630).Well();
            cell.Child("Ground").Strip(Anchor.Bottom, 190, 110, 14, 14).Flat(Color.FromHex("#3CA88B"));
            var picture = cell.Child("Picture").Strip(Anchor.Top, 330, -100, 10, 10).Picture("kit/icons/crystal_star_large");
            picture.Material = material;
            // Compares with the name in the table, so both have to be renamed together.
            if (name == "Inverted mask") picture.Color = new(.1f, .05f, .2f, .8f);
            // Only materials created for this page are animated. Default and Additive are shared
            // instances and have an empty parameter, so Wave doesn't write to them.
            if (parameter != "") picture.Object.Add<Wave>(wave => wave.Parameter = parameter);
            cell.Child("Name").Strip(Anchor.Bottom, 60, 26).Text(name, TextStyles.Label);
        }
    }

    static Material CreateMaterial(Shader shader, string parameter, Color value)
    {
        var material = new Material(shader.Name, shader);
        material.Set(parameter, value);
        return material;
    }

    /// <summary>Moves a material's parameter up and down.</summary>
    sealed class Wave : Component
    {
        public string Parameter = "";

        float start;

        /// <summary>
        /// Measuring from the start lets the wave begin at its middle value, .35, since the sine of
        /// 0 is 0.
        /// </summary>
        protected override void Start() => start = World.Time.UnscaledNow;

        /// <summary>
        /// Swings between 0 and .7. One cycle takes 2π / .8, about 7.9 seconds, in unscaled time,
        /// so a changed game speed doesn't affect it.
        /// </summary>
        protected override void Animate() =>
            Get<Image>()!.Material.Set(Parameter, .35f + .35f * MathF.Sin((World.Time.UnscaledNow - start) * .8f));
    }
}
