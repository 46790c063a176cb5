/*
 * Shows the text of one ObtainConfig row and, when jumping is allowed, a button that leads to the
 * place it names.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One way to get a thing.</summary>
public sealed class UIObtainItem : UIItemBase
{
    [Child] Text txt_desc = null!;
    [Child] SceneObject go_jump = null!;
    [Child] MButton btn_jump = null!;
    ObtainConfig.Data config = null!;

    public override void Awake()
    {
        BindClick(btn_jump, OnJump);
    }

    public void SetData(ObtainConfig.Data config, bool canJump)
    {
        this.config = config;
        txt_desc.Content = Utils.GetLanguage(config.Desc!);
        go_jump.SetActive(canJump);
    }

    public void OnJump()
    {
        DLog.Log("Jump " + config.Func);
        // Jump does the switching here as well; its result only picks the sound, "ui_error" when
        // it returns false.
        AudioMgr.Instance.PlaySound(GameUISwitch.Jump(config.Id) ? "ui_goto" : "ui_error");
    }
}
