/*
 * Checks how Logic makes skills, bullets, effects and characters from the class names in the
 * tables. One test asks for known and unknown names, the other walks the whole assembly by
 * reflection to see that each class is marked with its own name.
 */
using System.Reflection;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class LogicTests
{
    [Fact]
    public void Unknown_names_give_what_stands_in_for_them()
    {
        using HeadlessHost host = new();
        Assert.Equal(typeof(SkillObj), Logic.CreateSkill("Nothing").GetType());
        Assert.Equal(typeof(BulletState), Logic.CreateBullet("ThrowBaseBullet").GetType());
        Assert.IsType<ErrorEffect>(Logic.CreateEffect(null));
        Assert.IsType<MachineGunSkill>(Logic.CreateSkill("MachineGunSkill"));
        Assert.Null(Logic.CreateGemEffect("Nothing"));
        Assert.Equal(0, Log.Errors);
        Assert.Null(Logic.CreateChar("CharState"));
        Assert.Equal(1, Log.Errors);
        Assert.IsType<EnemyCharState>(Logic.CreateChar("EnemyCharState"));
    }

    /// <summary>The tables hold class names: a marker with another name could never be found, a class without one neither.</summary>
    [Fact]
    public void Every_kind_is_entered_under_its_own_name()
    {
        Type[] families = [typeof(SkillObj), typeof(BulletState), typeof(BuffObj), typeof(BaseEffect), typeof(GemEffect), typeof(CharState)];
        // These two carry no marker of their own and are left out of the check.
        Type[] nameless = [typeof(ThrowBaseBullet), typeof(ErrorEffect)];
        foreach (Type type in typeof(Logic).Assembly.GetTypes())
        {
            if (type.IsAbstract || nameless.Contains(type) || !Array.Exists(families, type.IsSubclassOf)) continue;
            CustomAttributeData? tag = type.CustomAttributes.FirstOrDefault(one => one.AttributeType.Namespace == "FrameWork");
            // The type's name is the message, so a failure says which class is wrong.
            Assert.True(tag?.ConstructorArguments is [{ Value: string name }] && name == type.Name, type.Name);
        }
    }
}
