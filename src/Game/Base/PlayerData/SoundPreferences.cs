/*
 * Reads both switches from PlayerData on each access, so a changed setting shows at the next read;
 * the installer binds the class under its interfaces.
 */
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The player's switches for sounds and music.</summary>
public sealed class SoundPreferences : ISoundPreferences
{
    public bool IsSoundOn => PlayerData.IsSoundOn;

    public bool IsMusicOn => PlayerData.IsMusicOn;
}

[RootInstaller]
public sealed class SoundPreferencesInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SoundPreferences>().AsInterfaces();
}
