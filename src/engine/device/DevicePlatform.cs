namespace Vell.Engine;

/// <summary>The platform that the program runs on. The editors are the authoring tools on each system.</summary>
public enum DevicePlatform
{
    Unknown,
    MacEditor,
    WindowsEditor,
    LinuxEditor,
    Mac,
    Windows,
    Linux,
    IPhone,
    Android,
    WebGL,
}
