using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels;

public enum LevelResultKind
{
    None = 0,
    Lose = 1,
    Win = 2,
    Revive = 3,
}

public enum LevelKind
{
    None = 0,
    Normal = 1,
    Daily = 2,
    Lucky = 3,
}

/// <summary>The result that was reported last is final.</summary>
public sealed class LevelConcludedSignal : Signal;

public interface IReadonlyLevelResultData
{
    LevelResultKind LevelResultKind { get; }

    LevelKind LevelKind { get; }
}

public sealed record LevelResultData(LevelResultKind LevelResultKind, LevelKind LevelKind) : IReadonlyLevelResultData;

/// <summary>Tells events how a level has ended, once that can no longer change.</summary>
public interface ILevelResultService
{
    void Register(Action<IReadonlyLevelResultData> listener);

    void Unregister(Action<IReadonlyLevelResultData> listener);

    /// <summary>Replaces what was reported before.</summary>
    void OnLevelResult(LevelKind levelKind, LevelResultKind levelResultKind);
}

public sealed class LevelResultService : ILevelResultService, IListener
{
    private static readonly LevelResultData Nothing = new(LevelResultKind.None, LevelKind.None);

    private LevelResultData _result = Nothing;

    private event Action<IReadonlyLevelResultData>? Concluded;

    public void Listen(Subscriptions signals) => signals.On<LevelConcludedSignal>(Conclude);

    public void Register(Action<IReadonlyLevelResultData> listener) => Concluded += listener;

    public void Unregister(Action<IReadonlyLevelResultData> listener) => Concluded -= listener;

    public void OnLevelResult(LevelKind levelKind, LevelResultKind levelResultKind) => _result = new(levelResultKind, levelKind);

    private void Conclude()
    {
        (var result, _result) = (_result, Nothing);
        Concluded?.Invoke(result);
    }
}

[RootInstaller]
public sealed class LevelResultInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelResultService>().AsInterfaces();
}
