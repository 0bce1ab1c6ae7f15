/*
 * Binds the file system, preference store, JSON serializer and data model observer as singletons;
 * GameServices.Start picks up both installers by their RootInstaller attribute, so no code names
 * them.
 */
namespace Oravine.Game.Base.Foundation;

[RootInstaller]
public sealed class FoundationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<FileSystemUtility>().As<IFileSystem>();
        bind.Single<PreferencesLocalData>().As<ILocalData>();
        bind.Single<DefaultJsonSerializer>().As<IJsonSerializer>();
    }
}

[RootInstaller]
public sealed class DataModelInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<DataModelDirtyObserver>().AsInterfaces();
}
