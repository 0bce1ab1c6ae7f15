/*
 * Turns the text options attached to an interaction into typed values. Each named reader picks an
 * option and its default and hands them to one of the general getters, which look the text up
 * through Find. The getters differ in how they treat text that is present but unusable, so the
 * choice of getter matters when an option is added.
 */
using System.Globalization;
using Oravine.Game.Events.Expedition.Chapters;
using static Oravine.Game.Events.Expedition.Models.ExpeditionToggles.InteractionClientOptions;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>Reads the options of an interaction.</summary>
public static class NonLinearInteractionClientOptionsHelper
{
    /// <summary>False for a value that is neither true nor false.</summary>
    public static bool GetBoolClientOptionValue(NonLinearInteractionData data, string optionName, bool defaultValue) =>
        Find(data, optionName) is { } text ? bool.TryParse(text, out var isOn) && isOn : defaultValue;

    /// <summary>
    /// Text that is no whole number or does not fit an int gives the default, unlike the bool
    /// getter, where bad text gives false. "-3" gives -3, while "1.5" gives the default.
    /// </summary>
    public static int GetIntClientOptionValue(NonLinearInteractionData data, string optionName, int defaultValue) =>
        int.TryParse(Find(data, optionName), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    /// <summary>
    /// The default stands in only for a missing option; text that is present is returned unchanged,
    /// even when empty.
    /// </summary>
    public static string GetStringClientOptionValue(NonLinearInteractionData data, string optionName, string defaultValue) =>
        Find(data, optionName) ?? defaultValue;

    /// <summary>Split at commas, and at nothing else.</summary>
    public static List<string> GetStringListOptionValue(NonLinearInteractionData data, string optionName, string defaultValue) =>
        GetStringClientOptionValue(data, optionName, defaultValue) is { Length: > 0 } text ? [.. text.Split(',')] : [];

    /// <summary>
    /// Without the option an interaction takes part in autoselection. Parsing ignores case, so
    /// "True" and "true" both exclude it.
    /// </summary>
    public static bool IsExcludeFromAutoselect(NonLinearInteractionData data) => GetBoolClientOptionValue(data, EXCLUDE_FROM_AUTOSELECT, false);

    public static bool IsDisabledNextInteractionAutoSelect(NonLinearInteractionData data) =>
        GetBoolClientOptionValue(data, DISABLE_NEXT_INTERACTION_AUTOSELECT, false);

    /// <summary>
    /// Weighs 0 when the option is missing or not a number. The info model copies the result into
    /// the InteractionInfo when it opens the interaction.
    /// </summary>
    public static int GetAutoSelectionWeight(NonLinearInteractionData data) => GetIntClientOptionValue(data, AUTO_SELECTION_WEIGHT, 0);

    public static string TryGetStageCompleteBundleName(NonLinearInteractionData data) => GetStringClientOptionValue(data, CUSTOM_STAGE_COMPLETE_BUNDLE, "");

    public static string TryGetStageCompletePopupName(NonLinearInteractionData data) => GetStringClientOptionValue(data, CUSTOM_STAGE_COMPLETE_POPUP, "");

    /// <summary>
    /// Names are not trimmed: "a, b" gives "a" and " b", so the option must be written without
    /// spaces after commas.
    /// </summary>
    public static List<string> TryGetFogNamesList(NonLinearInteractionData data) => GetStringListOptionValue(data, FOG_REMOVAL_LIST, "");

    public static List<string> TryGetActionManagerRuleNamesList(NonLinearInteractionData data) =>
        GetStringListOptionValue(data, ACTION_MANAGER_RULE_NAME_LIST, "");

    /// <summary>
    /// Gives null both when the interaction has no options at all and when this one is missing, so
    /// callers need a single test.
    /// </summary>
    private static string? Find(NonLinearInteractionData data, string optionName) => data.ClientOptions?.GetValueOrDefault(optionName);
}
