/*
 * Lays out input widgets in one panel, with disabled versions beside the working ones. Most
 * working widgets report changes to the shared label "Value", which therefore shows only the
 * latest change. Interact finds widgets by their child names and leaves the page with a long list
 * open and a name being edited.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Input widgets: text fields, sliders, toggles and drop-downs.</summary>
sealed class FieldsPage : GalleryPage
{
    public override string Name => "Fields";

    public override void Build(TemplateNode page)
    {
        var panel = page.Child("Panel").StretchingArea(42, 220, 1041, 1930).Panel();
        var value = panel.Child("Value").At(96, 250, 933, 90).Text("Change a field to see its value", TextStyles.Body);

        panel.Child("NameTitle").At(104, 350, 900, 60).Text("Name", TextStyles.Label, TextAlign.Left);
        var name = panel.Child("Name").At(96, 410, 933, 128).TextField("At most 12 characters", characterLimit: 12, "kit/icons/edit");
        name.OnChanged += text => value.Text = $"\"{text}\"";
        panel.Child("PasswordTitle").At(104, 558, 900, 60).Text("Password", TextStyles.Label, TextAlign.Left);
        // Has no callback, so the password doesn't appear in the value label.
        var password = panel.Child("Password").At(96, 618, 933, 128).TextField("", icon: "kit/icons/key");
        (password.IsPassword, password.Text) = (true, "relic");
        var off = panel.Child("Off").At(96, 766, 933, 128).TextField("Disabled");
        off.Interactable = false;

        panel.Child("SliderTitle").At(104, 910, 900, 60).Text("Any value", TextStyles.Label, TextAlign.Left);
        // Two decimals are enough for a continuous slider: .456 is shown as 0.46.
        panel.Child("Slider").At(96, 970, 933, 90).Slider(.3f).OnChanged += x => value.Text = $"{x:0.00}";
        panel.Child("StepsTitle").At(104, 1070, 900, 60).Text("Whole numbers", TextStyles.Label, TextAlign.Left);
        panel.Child("Steps").At(96, 1130, 933, 90).Slider(value: 2, max: 4, wholeNumbers: true).OnChanged += x => value.Text = $"{x}";

        // "Still" marks widgets that are disabled.
        panel.Child("StillSlider").At(96, 1240, 933, 90).Slider(.7f).Interactable = false;
        // The four toggles share one group and only the second starts on, so the group begins with
        // a single choice. They stand at 96, 290, 484 and 678, which leaves the fifth place for
        // the disabled one.
        var group = panel.Add<ToggleGroup>();
        for (int i = 0; i < 4; i++)
            panel.Child("Toggle").At(96 + i * 194, 1360, 156, 92).Toggle(isOn: i == 1).Group = group;
        panel.Child("StillToggle").At(873, 1360, 156, 92).Toggle(isOn: true).Interactable = false;

        // The callback gets an index that counts from 0, so choosing "One star" shows "Option 1".
        panel.Child("DropDown").At(96, 1490, 933, 136).DropDown("Keep everybody", "One star", "Two stars and under", "Three stars and under",
            "Four stars and under", "Everybody", "Seventh option", "Eighth option").OnChanged += i => value.Text = $"Option {i}";
        panel.Child("StillDropDown").At(96, 1650, 933, 136).DropDown("Disabled").Interactable = false;
        // With 500 options, this tests a list far longer than the screen.
        panel.Child("Many").At(96, 1970, 933, 136).DropDown([.. Enumerable.Range(1, 500).Select(i => $"Option {i}")]);
    }

    public override void Interact(SceneObject page)
    {
        var panel = page.Transform.Find("Panel")!;
        var name = panel.Find("Name")!.Object.Get<TextField>()!;
        panel.Find("Many")!.Object.Get<DropDown>()!.Open();
        // The text is in place before editing begins, and its 7 characters stay below the limit of
        // 12.
        name.Text = "Quillix";
        name.BeginEdit();
    }
}
