/*
 * Shows a short text on a cell together with a scenario that animates it. Public calls set the
 * text and then go through Play, which cancels the running scenario before it starts the one
 * configured for the type. A type without a scenario falls back to a state of the owner's
 * Animator. Disabling the component cancels the scenario and clears the text.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View;

public enum InfoScenarioType { Warning = 0, BoardFull = 1, SecondaryProducerFeedBlocked = 2 }

/// <summary>A short notice on one cell.</summary>
public sealed class ItemNotificationController(LocalizedText? notificationText) : Component
{
    public sealed record Notifications(InfoScenarioType ScenarioType, ScenarioBase? Scenario, string LocalizationKey, string DefaultText);

    private const string FallbackState = "Cell_Locked_Text_Appear";

    private ScenarioBase? _activeScenario;

    public IReadOnlyList<Notifications> NotificationsList { get; init; } = [];

    public void CreateNewNotification(InfoScenarioType scenarioType)
    {
        // Without an entry for the type the old text stays, and Play uses the fallback state.
        if (Find(scenarioType) is { } notification)
            notificationText?.SetLocalization(notification.LocalizationKey, notification.DefaultText);
        Play(scenarioType);
    }

    /// <summary>Names an item, and says whether it can still grow.</summary>
    public void ShowItemInfo(string? nameKey, string name, bool isMaxLevel)
    {
        if (notificationText == null)
            return;

        if (string.IsNullOrEmpty(nameKey))
            notificationText.SetNonLocalizedText(name);
        else
            notificationText.SetLocalization(nameKey, name);
        // The name is put into the text first so that its localized form can be read back and
        // inserted for {0}. A shown name "Oak" below the top level gives "Oak, Merge to reach next
        // level." from the default text.
        var shownName = notificationText.Shown;
        if (isMaxLevel)
            notificationText.SetLocalization("merge_chain_info_section_item_max_state", "{0}, This item is at max level.", shownName);
        else
            notificationText.SetLocalization("merge_chain_info_section_item_low_state", "{0}, Merge to reach next level.", shownName);
        Play(InfoScenarioType.Warning);
    }

    public void SetEmptyText()
    {
        _activeScenario.CancelExecutionSafe();
        notificationText?.SetNonLocalizedText("");
    }

    protected override void OnDisable() => SetEmptyText();

    /// <summary>
    /// If a type is listed twice, the first entry wins.
    /// </summary>
    private Notifications? Find(InfoScenarioType scenarioType) => NotificationsList.FirstOrDefault(entry => entry.ScenarioType == scenarioType);

    private void Play(InfoScenarioType scenarioType)
    {
        _activeScenario.CancelExecutionSafe();
        _activeScenario = Find(scenarioType)?.Scenario;
        if (_activeScenario != null)
        {
            // The same scenario may just have been cancelled above, as when one type is shown
            // twice in a row, so its token is restored before it runs again.
            _activeScenario.RestoreCancelToken();
            _activeScenario.ExecuteSafe();
        }
        else
        {
            Owner.Get<Animator>()?.Play(FallbackState);
        }
    }
}
