using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>One of the things of which a tooltip over the map is put together.</summary>
public interface IDynamicUiComponentData;

public sealed record DynamicUiTextData(string Text) : IDynamicUiComponentData;

public sealed class DynamicUiButtonData : IDynamicUiComponentData
{
    private readonly Action _onButtonClicked;

    public DynamicUiButtonData(Action onButtonClicked) => OnButtonClicked += _onButtonClicked = onButtonClicked;

    public event Action? OnButtonClicked;

    /// <summary>In place of the template's own text.</summary>
    public Text? Label { get; init; }

    public void InvokeButtonClicked() => OnButtonClicked?.Invoke();

    /// <summary>Only later listeners still hear the button.</summary>
    public void RemoveButtonAction() => OnButtonClicked -= _onButtonClicked;
}

public sealed class DynamicUiProgressBarData(IProgressBarData progressBarData, ProgressConfiguration? progressConfiguration = null) : IDynamicUiComponentData
{
    public event Func<IProgressBarData, Task>? OnDataUpdated;

    public IProgressBarData ProgressBarData { get; set; } = progressBarData;

    public ProgressConfiguration? ProgressConfiguration { get; } = progressConfiguration;

    /// <summary>Ends when the new data are shown.</summary>
    public Task UpdatedData(IProgressBarData newData)
    {
        ProgressBarData = newData;
        return OnDataUpdated?.Invoke(newData) ?? Task.CompletedTask;
    }
}

/// <param name="Amount">What an obstacle costs; of an activity obstacle, what the player has.</param>
/// <param name="TotalAmount">What an activity obstacle needs; 0 for others.</param>
public sealed record DynamicUiCostData(string CurrencyName, long Amount, long TotalAmount, bool IsEnoughCurrency) : IDynamicUiComponentData
{
    public DynamicUiCostData(string currencyName, long amount, bool isEnoughCurrency) : this(currencyName, amount, 0, isEnoughCurrency)
    {
    }

    /// <summary>What a tap on the currency does; none when there is enough of it.</summary>
    public Action? OnClick { get; private set; }

    public void SetAction(Action? onClick) => OnClick = onClick;
}

public sealed record DynamicUiRewardData(IGenericRewardData Reward) : IDynamicUiComponentData;
