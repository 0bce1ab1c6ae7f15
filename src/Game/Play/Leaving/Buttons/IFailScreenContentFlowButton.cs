using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>A button below the contents. It tells its screen of a click, and acts when the screen says that no content is left.</summary>
public interface IFailScreenContentFlowButton
{
    event Action<IFailScreenContentFlowButton>? OnButtonClickEvent;

    void Initialize();

    void Activate();

    void Deactivate();

    void OnSequenceCompleted();

    ButtonType GetButtonType();
}

/// <summary>Lives on the button that it controls, which is shown while it is activated.</summary>
public abstract class BaseFailScreenContentFlowButton : Component, IFailScreenContentFlowButton
{
    public event Action<IFailScreenContentFlowButton>? OnButtonClickEvent;

    public Element View => (Element)Owner;

    protected static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public virtual void Initialize()
    {
    }

    public virtual void Activate() => Owner.Active = true;

    public virtual void Deactivate() => Owner.Active = false;

    public virtual void OnSequenceCompleted()
    {
    }

    public abstract ButtonType GetButtonType();

    protected void InvokeOnButtonClick(IFailScreenContentFlowButton button) => OnButtonClickEvent?.Invoke(button);
}
