namespace Oravine.Game.Events.Tournaments;

public sealed class TournamentPreLevelProvider : ITournamentPreLevelProvider
{
    private readonly List<PreLevelProviderData> _activeEvents = [];

    public List<PreLevelProviderData>? GetActiveEvents(string[] eventTypes) =>
        _activeEvents.Where(entry => eventTypes.Contains(entry.EventType)).OrderBy(entry => entry.Priority).ToList() is { Count: > 0 } found ? found : null;

    public void Register(PreLevelProviderData entry) => _activeEvents.Add(entry);

    public void Unregister(string eventId) => _activeEvents.RemoveAll(entry => entry.EventId == eventId);
}

[RootInstaller]
public sealed class TournamentPreLevelInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TournamentPreLevelProvider>().AsInterfaces();
}
