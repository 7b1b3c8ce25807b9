import { inject, onScopeDispose, provide, watch, type InjectionKey, type Ref } from 'vue'
import { navigateBack, navigation, takeBackKey, type Screen } from '@/platform/navigation'

const screenKey: InjectionKey<Screen> = Symbol('screen')

/** The frame tells what stands in it which screen it is part of. */
export const providePage = (screen: Screen) => provide(screenKey, screen)

/**
 * The screen that a component is part of: its query, its title, and what happens to it. Being shown means real
 * navigation: a picker, the camera or a preview that closes shows nothing anew.
 */
export function usePage() {
  const screen = inject(screenKey)
  if (!screen) throw new Error('usePage is for components that stand in a screen')

  const hear = <Hook>(hooks: Set<Hook>, hook: Hook) => {
    hooks.add(hook)
    onScopeDispose(() => hooks.delete(hook))
  }

  const isShown = () => navigation.top.value === screen

  let leaving: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(leaving))

  return {
    query: screen.query,
    /** Whether the user is still here, for what comes later than a tap. */
    isShown,
    /** Goes back from this screen, unless the user has already left it. */
    async close() {
      if (isShown()) await navigateBack()
    },
    /**
     * The way out once the step of a screen has gone through: `toast('…')`, then `await backSoon()`, when it could be
     * read. Where it leads elsewhere than back: `backSoon(() => $tab.redirectTo('…'))`. Whoever has left by then stays
     * there.
     */
    async backSoon(wayOn: () => unknown = navigateBack, delay = 1000) {
      await new Promise((resolve) => (leaving = setTimeout(resolve, delay)))
      if (isShown()) await wayOn()
    },
    setTitle: (title: string) => void (screen.title = title),
    /** On every showing; `first` tells the opening from a return. */
    onShow: (hook: (first: boolean) => unknown) => hear(screen.hooks.show, hook),
    onHide: (hook: () => void) => hear(screen.hooks.hide, hook),
    /** The refresh indicator stays until an answered promise has ended. */
    onPullDown: (hook: () => unknown) => hear(screen.hooks.pullDown, hook),
    /** What the phone's back key does instead of leaving the screen. */
    onBackKey: (act: () => void) => onScopeDispose(takeBackKey(screen, act)),
    /** The phone's back key closes the popup before it leaves the screen. */
    closeOnBackKey(open: Ref<boolean>) {
      watch(
        open,
        (isOpen, _, onCleanup) => {
          if (isOpen) onCleanup(takeBackKey(screen, () => (open.value = false)))
        },
        { immediate: true },
      )
    },
  }
}
