namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>Lets the data of a pop-up choose the text on its object, which keeps its own words otherwise.</summary>
/// <param name="uiKey">By which the data names this text.</param>
/// <param name="alwaysEnabled">Whether it is seen without an entry too.</param>
/// <param name="root">What is hidden then; the text itself unless it is set.</param>
public sealed class DynamicTextComponent(string uiKey, bool alwaysEnabled = true, SceneObject? root = null) : Component
{
    public string UiKey => uiKey;

    public void UpdateLocalization(DynamicLocalizationData? data)
    {
        (root ?? Owner).Active = data != null || alwaysEnabled;
        if (data != null && Owner is ITextHolder text)
            text.Text = Text.Of(data.Value ?? "", text.Text.ToString(), data.Parameters ?? []);
    }
}

/// <summary>On the root of a pop-up: hands the texts of the pop-up's data to all <see cref="DynamicTextComponent"/>s below.</summary>
public sealed class DynamicTextComponentController : Component, IGenericPopupDataInitializable
{
    public void HandleData(object? data)
    {
        if (data is not IDynamicTextPopupData { DynamicLocalizationList: { } texts })
            return;
        foreach (var component in GetAllBelow<DynamicTextComponent>(inactive: true))
            component.UpdateLocalization(texts.Find(text => text.Key == component.UiKey));
    }
}
