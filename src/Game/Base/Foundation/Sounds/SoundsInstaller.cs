namespace Oravine.Game.Base.Foundation.Sounds;

[RootInstaller]
public sealed class SoundsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Component<SoundManager>("SoundManager").AsInterfacesAndSelf().Eager();
        bind.Component<MusicManager>("MusicManager").Eager();
    }
}
