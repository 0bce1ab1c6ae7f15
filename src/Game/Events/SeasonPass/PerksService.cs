using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.SeasonPass;

/// <inheritdoc cref="IPerksService"/>
/// <param name="credentials">Lazy, since they ask for the perks in turn.</param>
public sealed class PerksService(IReadOnlyList<IPerksDataModel> perksDataModels, Lazy<IPlayerCredentialsService> credentials) : IPerksService
{
    private const int PlainFrame = 0;
    private const int GoldenFrame = 1;

    private static readonly Dictionary<PerkType, string> PerkTypeName = new()
    {
        [PerkType.AdditionalTicketDailyPuzzle] = "additionalTicketDailyPuzzle",
        [PerkType.GoldenFrameAndName] = "goldenFrameAndName",
        [PerkType.IncreaseLivesRefillTo8] = "increaseLivesRefillTo8",
    };

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        foreach (var model in perksDataModels)
        {
            _subscriptions
                .On<IReadOnlyList<string>>(add => model.OnPerksAdded += add, remove => model.OnPerksAdded -= remove, OnPerksAdded)
                .On<IReadOnlyList<string>>(add => model.OnPerksRemoved += add, remove => model.OnPerksRemoved -= remove, OnPerksRemoved);
        }

        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public bool IsPerkActive(PerkType type) => TryGetPerkName(type, out var name) && IsPerkActive(name);

    public bool IsPerkActive(string name) => perksDataModels.Any(model => model.IsPerkActive(name));

    public bool TryGetPerkName(PerkType type, [NotNullWhen(true)] out string? name) => PerkTypeName.TryGetValue(type, out name);

    public bool TryGetPerkType(string name, out PerkType type)
    {
        (type, var found) = PerkTypeName.FirstOrDefault(perk => perk.Value == name);
        return found != null;
    }

    private void OnPerksAdded(IReadOnlyList<string> names)
    {
        foreach (var name in names)
        {
            if (!TryGetPerkType(name, out var type))
                continue;
            if (IsPerkActive(name))
                SignalBus.Get<PerkActivatedSignal>().Invoke(type);
            if (type != PerkType.GoldenFrameAndName)
                continue;
            credentials.Value.SetPlayerFrameIndex(GoldenFrame);
            credentials.Value.SetGoldenName(true);
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        }
    }

    private void OnPerksRemoved(IReadOnlyList<string> names)
    {
        foreach (var name in names)
        {
            if (!TryGetPerkType(name, out var type))
                continue;

            // Another pass may still grant it.
            if (IsPerkActive(name))
                continue;
            SignalBus.Get<PerkDeactivatedSignal>().Invoke(type);
            if (type != PerkType.GoldenFrameAndName)
                continue;

            // The choice of a golden name stays for the next pass.
            credentials.Value.SetPlayerFrameIndex(PlainFrame);
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        }
    }
}

[RootInstaller]
public sealed class PerksInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PerksService>().AsInterfaces();
}
