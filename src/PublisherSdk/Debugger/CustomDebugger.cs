namespace Quelto.Plimsa.Debugger;

/// <summary>A page of the developers' screen. Every class that derives from this one and has a constructor without arguments is found.</summary>
public abstract class CustomDebugger
{
    /// <summary>The page is built anew each time it is shown.</summary>
    public virtual bool ReSetupScreenOnShown => false;

    public abstract string GetTitle();

    /// <summary>The debugger's place in the menu.</summary>
    public abstract int GetOrderIndex();

    public abstract void SetupScreen(Screen screen);
}
