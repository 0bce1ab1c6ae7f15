using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>Lets the data of a pop-up choose the text on its object, which keeps its own words otherwise.</summary>
/// <param name="uiKey">By which the data names this text.</param>
/// <param name="alwaysEnabled">Whether it is seen without an entry too.</param>
/// <param name="root">What is hidden then; the text itself unless it is set.</param>
/// <param name="controller">The nearest one above unless it is set.</param>
public sealed class DynamicTextComponent(
    string uiKey, bool alwaysEnabled = true, SceneObject? root = null, DynamicTextComponentController? controller = null) : Component
{
    private DynamicTextComponentController? _controller = controller;

    public string UiKey => uiKey;

    public bool AlwaysEnabled => alwaysEnabled;

    public void UpdateLocalization(DynamicLocalizationData? data)
    {
        EnableDynamicTextComponent(data != null);
        if (data != null)
            SetLocalization(data.Value, null, data.Parameters);
    }

    /// <param name="defaultText">The present text unless it is given.</param>
    public void SetLocalization(string? key, string? defaultText, object?[]? dynamicParams)
    {
        if (Owner is LocalizedText localized)
            localized.SetLocalization(key ?? "", defaultText, dynamicParams);
        else if (Owner is ITextHolder text)
            text.Text = Text.Of(key ?? "", defaultText ?? text.Text.ToString(), dynamicParams ?? []);
    }

    public void EnableDynamicTextComponent(bool enable) => (root ?? Owner).Active = enable || alwaysEnabled;

    internal void Register() => (_controller ??= GetAbove<DynamicTextComponentController>(inactive: true))?.RegisterDynamicTMP(this);

    protected override void OnCreate() => Register();

    protected override void OnDestroy() => _controller?.UnregisterDynamicTMP(this);
}

/// <summary>On the root of a pop-up: hands the texts of the pop-up's data to its <see cref="DynamicTextComponent"/>s.</summary>
public sealed class DynamicTextComponentController : Component, IGenericPopupDataInitializable
{
    private readonly List<DynamicTextComponent> _dynamicTextComponents = [];

    public void RegisterDynamicTMP(DynamicTextComponent component)
    {
        if (!_dynamicTextComponents.Contains(component))
            _dynamicTextComponents.Add(component);
    }

    public void UnregisterDynamicTMP(DynamicTextComponent component) => _dynamicTextComponents.Remove(component);

    public void HandleData(object? data)
    {
        if (data is IDynamicTextPopupData { DynamicLocalizationList: not null })
            Initialize(data);
    }

    /// <summary>Fails on data of another kind.</summary>
    public void Initialize(object data)
    {
        // Texts that are switched off have not come alive, and so have not registered.
        foreach (var component in GetAllBelow<DynamicTextComponent>(inactive: true))
            component.Register();
        LocalizationDataSetup((IDynamicTextPopupData)data);
    }

    public void LocalizationDataSetup(IDynamicTextPopupData data)
    {
        foreach (var component in _dynamicTextComponents.ToArray())
            component.UpdateLocalization(data.DynamicLocalizationList?.Find(text => text.Key == component.UiKey));
    }
}
