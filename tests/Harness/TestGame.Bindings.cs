using Oravine.Game.Base.Foundation;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    private AssetInstallerProvider? _extended;

    /// <summary>Binds more before the game builds its services, at every start: what a feature of the test adds to the game.</summary>
    public Action<Container>? Bind { get; set; }

    private void OfferBindings()
    {
        if (Bind == null || IsRunning || Stage.Find<AssetInstallerProvider>() is not { } provider || provider == _extended)
            return;
        _extended = provider;
        provider.Installers.Add(new TestInstaller(Bind));
    }

    private sealed class TestInstaller(Action<Container> install) : Installer
    {
        protected override void Install(Container bind) => install(bind);
    }
}
